// Taps on the option sheet of a goods with 6 options of 10 values and 2,000 variants.

const options = Array.from({ length: 6 }, (_, place) => ({
  specsId: place + 1,
  specsName: `规格${place + 1}`,
  specsValueLst: Array.from({ length: 10 }, (_, at) => {
    const id = (place + 1) * 100 + at
    return { id, specsValueId: id, specsValue: `第${at + 1}种`, specsId: place + 1 }
  }),
}))

/** Spread over the million combinations that there would be. */
const variants = Array.from({ length: 2000 }, (_, at) => {
  const values = options.map(({ specsValueLst }, place) => specsValueLst[Math.floor((at * 503) / 10 ** place) % 10])
  return {
    id: at + 1,
    stock: at % 7,
    salePrice: 10 + at,
    albumUrl: '',
    spData: JSON.stringify({
      keyIds: options.map(({ specsId }) => specsId),
      idArray: values.map(({ specsValueId }) => specsValueId),
      textString: values.map(({ specsValue }) => specsValue).join(' '),
    }),
  }
})

/** The ms from a tap to the frame that shows it, as the median of 18. `phone` and `window.nextFrame` are the bench's. */
export async function tapOptions(phone, server) {
  const [goods] = server.records.goods
  Object.assign(goods, { specsType: 2, productSpecsTreeLst: options, skuStockLst: variants })
  await phone.logIn(server)
  await phone.loseSlowNetwork()
  await phone.page.goto(`${server.url}/1001#/packGoodsDetail/shop/index?id=${goods.productId}`)
  await phone.page.getByRole('button', { name: '立即购买' }).click()
  await phone.page.getByRole('group').last().waitFor()
  // The popup slides in first.
  await phone.page.waitForTimeout(1000)

  return phone.page.evaluate(async () => {
    const times = []
    for (const group of document.querySelectorAll('[role="dialog"] fieldset')) {
      for (const chip of [...group.querySelectorAll('button')].slice(2, 5)) {
        await new Promise(resolve => setTimeout(resolve, 200))
        const start = performance.now()
        chip.click()
        await window.nextFrame()
        times.push(performance.now() - start)
        if (chip.ariaPressed !== 'true') throw new Error('a tap shows nothing')
      }
    }
    return times.sort((a, b) => a - b)[9]
  })
}
