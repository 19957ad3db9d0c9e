import { BarcodeDetector, prepareZXingModule, purgeZXingModule } from 'barcode-detector/ponyfill'
import decoderFile from 'zxing-wasm/reader/zxing_reader.wasm?url'
import type { CodeType } from './types'

const overrides = { locateFile: () => decoderFile }

/** Answers a function that finds the text of a code in a picture. Fails when the decoder can't be fetched. */
export async function loadDecoder(types: CodeType[]) {
  try {
    await prepareZXingModule({ overrides, fireImmediately: true })
  } catch (error) {
    purgeZXingModule() // it would remember the failure
    throw error
  }
  const detector = new BarcodeDetector({
    formats: types.map(type => (type === 'qrCode' ? 'qr_code' : 'linear_codes')),
  })
  return async (picture: HTMLVideoElement | HTMLImageElement): Promise<string | undefined> => {
    const [code] = await detector.detect(picture)
    return code?.rawValue
  }
}
