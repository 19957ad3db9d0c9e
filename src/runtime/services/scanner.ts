import { openLayer } from './layer'
import Scanner from './Scanner.vue'
import type { ScanOptions } from './types'

export const scanCode = (options: ScanOptions = {}) =>
  new Promise<string>(resolve => {
    const close = openLayer(Scanner, {
      ...options,
      onRead(text: string) {
        close()
        resolve(text)
      },
    })
  })
