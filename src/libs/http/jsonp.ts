import { toQuery } from './query'
import type { HttpClient } from './types'

export const jsonp: HttpClient['jsonp'] = ({ url, params }) =>
  new Promise(resolve => {
    const callbacks = window as unknown as Record<string, unknown>
    const name = `CALLBACK${String(Math.random()).slice(2)}`
    const script = document.createElement('script')
    callbacks[name] = (answer: never) => {
      script.remove()
      delete callbacks[name]
      resolve(answer)
    }
    const query = params ? `&${typeof params === 'string' ? params : toQuery(params)}` : ''
    script.src = `${url}?callback=${name}${query}&_time=${Date.now()}`
    document.head.append(script)
  })
