import { openLayer } from './layer'
import Preview from './Preview.vue'
import type { PreviewOptions } from './types'

export function previewImages(options: PreviewOptions) {
  if (options.urls.length) openLayer(Preview, options)
}
