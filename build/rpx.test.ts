import postcss from 'postcss'
import { expect, it } from 'vitest'
import { rpx } from './rpx.ts'

it('leaves older phones lines that they can read', () => {
  const { css } = postcss([rpx]).process('.page{height:50vh;overflow:clip;gap:20rpx}', { from: undefined })

  expect(css).toBe(
    '.page{height:50dvh;overflow:clip;gap:0.2rem}' +
      '@supports not (overflow: clip){.page{overflow:hidden}}' +
      '@supports not (height: 1dvh){.page{height:50vh}}',
  )
})
