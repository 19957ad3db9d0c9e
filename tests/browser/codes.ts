import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Locator } from 'playwright-core'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'

const decoder = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm')
prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(decoder)).buffer } })

/** What a scanner reads from the picture on the screen. */
export async function scan(picture: Locator): Promise<string | undefined> {
  const [code] = await readBarcodes(await picture.screenshot())
  return code?.text
}
