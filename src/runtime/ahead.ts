/** A call that left from the page's head, before the scripts were there. */
interface EarlyCall {
  name: string
  time: number
  answer: Promise<Response>
  stop: AbortController
}

declare global {
  interface Window {
    earlyCalls?: EarlyCall[]
  }
}

/** Calls of one name ask for the same: a time stamp only keeps caches away. */
const nameOf = (url: string, { method, headers, body }: RequestInit) =>
  JSON.stringify([method, url.replace(/timestamp=\d+/, ''), [...new Headers(headers)], body])

/** Sends a call that the start will make. `fetchOnce` takes its answer. */
export function sendAhead(url: string, options: RequestInit) {
  const stop = new AbortController()
  const answer = fetch(url, { ...options, signal: stop.signal })
  window.earlyCalls ??= []
  window.earlyCalls.push({ name: nameOf(url, options), time: Date.now(), answer, stop })
  return answer.then(answer => answer.clone())
}

/** As `fetch`, but what has been asked for ahead isn't asked for again. Answers that nobody wanted grow old and die. */
export async function fetchOnce(url: string, options: RequestInit): Promise<Response> {
  const young = globalThis.window?.earlyCalls?.filter(({ time }) => Date.now() - time < 30_000)
  if (!young?.length) return fetch(url, options)

  const name = nameOf(url, options)
  const call = young.find(call => call.name === name)
  window.earlyCalls = young.filter(other => other !== call)
  if (!call) return fetch(url, options)

  options.signal?.addEventListener('abort', () => call.stop.abort())
  return call.answer.catch(() => fetch(url, options))
}
