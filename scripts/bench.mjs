// npm run bench: measures the production build on a slow phone and prints each figure beside what it has to reach.
import { buildWhenChanged, install } from './steps.mjs'

install()
buildWhenChanged()
const { takePhone } = await import('./bench/phone.mjs')
const { loadPage, serveYardsticks, watchSigns } = await import('./bench/pageLoads.mjs')
const { tapOptions } = await import('./bench/optionSheet.mjs')
const { startServer } = await import('../dist-server/server.js')

const smallPage = 'dev/runtime/index'
const listPage = 'dev/longList/index'
/** One page of each common shape: a list, a form, a record, a ledger. */
const plainPages = [
  'packSub/addressList/index',
  'packSub/addressEdit/index',
  'packAssets/bankCardList/index',
  'packAssets/couponLog/index',
  'packIncome/home/index',
]

/**
 * What one round of page loads tells. Times are ratios to the first paint of the empty Vue app of that round: machines
 * differ by a third, the ratios hardly.
 */
const pageLoads = [
  { name: 'home: first paint', atMost: 0.9, of: ({ home, vue }) => home.firstPaint / vue.firstPaint },
  { name: 'home: tab shown', atMost: 1.9, of: ({ home, vue }) => home.tab / vue.firstPaint },
  { name: 'home: drawn', atMost: 2.1, of: ({ home, vue }) => home.drawn / vue.firstPaint },
  { name: 'home: largest paint', atMost: 2.7, of: ({ home, vue }) => home.largestPaint / vue.firstPaint },
  { name: 'home of a member: drawn', atMost: 2.4, of: ({ member, vue }) => member.drawn / vue.firstPaint },
  {
    name: 'home of a member: largest paint',
    atMost: 2.8,
    of: ({ member, vue }) => member.largestPaint / vue.firstPaint,
  },
  { name: 'home: goods cards', atMost: 4, of: ({ home, vue }) => home.goods / vue.firstPaint },
  {
    name: 'goods page by its address: name and price',
    atMost: 2.5,
    of: ({ goods, vue }) => goods.known / vue.firstPaint,
  },
  {
    name: 'goods page by its address: whole first screen',
    atMost: 3.2,
    of: ({ goods, vue }) => goods.whole / vue.firstPaint,
  },
  {
    name: 'goods page by its address: largest paint, that of home being 1',
    atMost: 1,
    of: ({ goods, home }) => goods.largestPaint / home.largestPaint,
  },
]

const homeSigns = {
  tab: '.page.top[data-route="pages/home/index"]',
  drawn: '.page.top .DesignArenaBox-view > *',
  goods: '.page.top .card .name:not(:empty)',
}

const goodsSigns = {
  known: '.page.top[data-route="packGoodsDetail/shop/index"] .name:not(:empty)',
  whole: '.page.top[data-route="packGoodsDetail/shop/index"] .DesignArenaBox-footer > *',
}

/** `measure` gets a phone that has never seen the app, and answers one number. */
const figures = [
  {
    name: 'scripts of the page runtime, Vue included',
    atMost: 45,
    unit: 'kB',
    async measure(phone) {
      const page = await open(phone, smallPage)
      return page.evaluate(() => window.scriptsSoFar('/runtime-'))
    },
  },
  {
    name: 'scripts until home is drawn',
    atMost: 90,
    unit: 'kB',
    async measure(phone) {
      await phone.page.addInitScript(watchSigns, { drawn: homeSigns.drawn })
      const page = await open(phone, 'pages/home/index')
      return page.evaluate(async () => window.scriptsSoFar('', (await window.signTimes).drawn))
    },
  },
  {
    name: 'code to open a plain page from home',
    atMost: 5,
    unit: 'files',
    async measure(phone, run) {
      await phone.loseSlowNetwork()
      // Guests would be on their way to the login page.
      await phone.logIn(server)
      const page = await open(phone, 'pages/home/index')
      await page.locator(homeSigns.goods).first().waitFor()
      await page.waitForLoadState('networkidle')
      const before = await page.evaluate(() => window.codeFilesSoFar())
      const route = plainPages[run % plainPages.length]
      await page.evaluate(route => location.assign(`#/${route}`), route)
      await page.locator(`.page.top[data-route="${route}"]`).waitFor()
      await page.waitForLoadState('networkidle')
      return (await page.evaluate(() => window.codeFilesSoFar())) - before
    },
  },
  {
    name: 'goods page from a card: picture and name',
    atMost: 100,
    unit: 'ms',
    measure: phone => openGoodsFromCard(phone, goodsSigns.known),
  },
  {
    name: 'goods page from a card: whole first screen',
    atMost: 1000,
    unit: 'ms',
    measure: phone => openGoodsFromCard(phone, goodsSigns.whole),
  },
  {
    name: 'option sheet with 2,000 variants: a tap',
    atMost: 50,
    unit: 'ms',
    measure: phone => tapOptions(phone, server),
  },
  {
    name: 'back from a small page to a list of 300 goods',
    atMost: 60,
    unit: 'ms',
    async measure(phone) {
      await phone.loseSlowNetwork()
      const page = await open(phone, smallPage)
      await tap(page, 'open-list')
      const scrolled = await page.evaluate(() => {
        const list = document.querySelector('.page.top')
        list.scrollTop = 4000
        return list.scrollTop
      })
      // The member looks at the goods there before going on.
      await page.waitForTimeout(1000)
      await tap(page, 'open-small')

      const { time, position } = await page.evaluate(async () => {
        const start = performance.now()
        const left = new Promise(resolve => addEventListener('popstate', resolve, { once: true }))
        history.back()
        await left
        await window.nextFrame()
        return { time: performance.now() - start, position: document.querySelector('.page.top').scrollTop }
      })
      if (scrolled === 0 || position !== scrolled) {
        throw new Error(`the list was scrolled to ${scrolled} px and came back at ${position} px`)
      }
      return time
    },
  },
  {
    name: 'opening a page whose code is loaded',
    atMost: 100,
    unit: 'ms',
    async measure(phone) {
      await phone.loseSlowNetwork()
      const page = await open(phone, smallPage)
      await tap(page, 'open-list')
      return tap(page, 'open-small')
    },
  },
  {
    name: 'memory with ten such lists open',
    atMost: 90,
    unit: 'MB',
    async measure(phone) {
      await phone.loseSlowNetwork()
      const page = await open(phone, smallPage)
      for (let lists = 1; lists <= 10; lists += 1) {
        await tap(page, 'open-list')
        if (lists < 10) await tap(page, 'open-small')
      }
      const alive = await page.locator(`[data-route="${listPage}"]`).count()
      if (alive !== 10) throw new Error(`${alive} lists are alive`)
      return phone.privateMemory()
    },
  },
  {
    name: 'longest frame while scrolling home for 3 s',
    atMost: 50,
    unit: 'ms',
    async measure(phone) {
      const page = await open(phone, 'pages/home/index')
      await page.locator(homeSigns.goods).first().waitFor()
      await page.waitForLoadState('networkidle')
      return page.evaluate(scrollForThreeSeconds)
    },
  },
  {
    // Twenty rows take one to two frames as well.
    name: 'longest frame while scrolling a list of 1,000 rows for 3 s',
    atMost: 34,
    unit: 'ms',
    async measure(phone) {
      await phone.loseSlowNetwork()
      await phone.page.route('**/api/comment/list*', async call => {
        const answer = await (await call.fetch()).json()
        const { list } = answer.data
        answer.data.list = Array.from({ length: 1000 }, (_, at) => ({ ...list[at % list.length], id: at + 1 }))
        await call.fulfill({ json: answer })
      })
      const page = await open(phone, `packGoodsDetail/commentList/index?productId=${goodsId}`)
      await page.waitForFunction(() => document.querySelector('.page.top').scrollHeight > 100_000)
      await page.waitForLoadState('networkidle')
      return page.evaluate(scrollForThreeSeconds)
    },
  },
  {
    name: 'swipe to the next clip: its first picture after the swipe has ended',
    atMost: 17,
    unit: 'ms',
    async measure(phone) {
      const page = await open(phone, `pack-seed-grass/detail/index?id=${clipId}`)
      await page.waitForFunction(() => document.querySelector('.clip video')?.currentTime > 0)
      const times = []
      for (let swipe = 0; swipe < 5; swipe += 1) {
        // The member watches a little before going on.
        await page.waitForTimeout(1500)
        await page.evaluate(watchForNextClip)
        await phone.swipeUp()
        times.push(await page.evaluate(() => window.nextClipShown))
      }
      return median(times)
    },
  },
]

/** Runs in the page: `nextClipShown` is the ms between the end of the next swipe and the first picture of its clip. */
function watchForNextClip() {
  const before = document.querySelector('.clip:not([inert])')
  const column = document.querySelector('.column')
  const atRest = new Promise(resolve => {
    // Where the phone is too busy the movement is cut short.
    for (const end of ['transitionend', 'transitioncancel']) {
      column.addEventListener(end, () => resolve(performance.now()), { once: true })
    }
  })
  const isShown = () => {
    const clip = document.querySelector('.clip:not([inert])')
    // The cover goes with the first picture.
    return clip !== before && clip.querySelector('video').currentTime > 0 && !clip.querySelector(':scope > .image')
  }
  const watch = async () => {
    while (!isShown()) await window.nextFrame()
    const shown = performance.now()
    return Math.max(0, shown - (await atRest))
  }
  window.nextClipShown = watch()
}

/** Opens the app there and waits until the page stands. */
async function open({ page }, route) {
  await page.goto(`${server.url}/1001#/${route}`)
  await page.locator('#cover').waitFor({ state: 'detached' })
  return page
}

/** Taps a card on home when the code of goods pages is there; answers the ms until the sign is drawn. */
async function openGoodsFromCard(phone, sign) {
  const page = await open(phone, 'pages/home/index')
  const cards = page.locator('.page.top .card:has(.name:not(:empty))')
  await cards.first().click()
  await page.locator(goodsSigns.whole).first().waitFor()
  await page.goBack()
  await cards.nth(1).scrollIntoViewIfNeeded()
  await page.waitForLoadState('networkidle')
  return cards.nth(1).evaluate(async (card, sign) => {
    const start = performance.now()
    card.click()
    do await window.nextFrame()
    while (!document.querySelector(sign))
    return performance.now() - start
  }, sign)
}

/** Runs in the page: scrolls on as a finger does and answers the longest time between two frames. */
async function scrollForThreeSeconds() {
  const list = document.querySelector('.page.top')
  const start = performance.now()
  let longest = 0
  for (let before = start; before - start < 3000; ) {
    list.scrollTop += 12
    const now = await new Promise(requestAnimationFrame)
    longest = Math.max(longest, now - before)
    before = now
  }
  return longest
}

/** Taps what a page marks with `data-bench`; answers the ms until the page it opens is drawn. */
async function tap(page, mark) {
  const before = await page.evaluate(() => location.hash)
  const time = await page.evaluate(async mark => {
    const start = performance.now()
    document.querySelector(`.page.top [data-bench="${mark}"]`).click()
    await window.nextFrame()
    return performance.now() - start
  }, mark)
  await page.waitForFunction(before => location.hash !== before, before)
  await page.waitForLoadState('networkidle')
  return time
}

async function measurePageLoads(wanted) {
  const yardsticks = await serveYardsticks()
  const rounds = []
  for (let round = 0; round < 7; round += 1) {
    const line = await loadPage(`${yardsticks.url}/line`)
    const vue = await loadPage(`${yardsticks.url}/vue`)
    // As a visitor comes: through the launch page.
    const home = await loadPage(`${server.url}/1001`, homeSigns)
    const member = await loadPage(`${server.url}/1001`, homeSigns, phone => phone.logIn(server))
    const goods = await loadPage(`${server.url}/1001#/packGoodsDetail/shop/index?id=${goodsId}`, goodsSigns)
    rounds.push({ line, vue, home, member, goods })
  }
  yardsticks.close()

  const paint = name => Math.round(median(rounds.map(round => round[name].firstPaint)))
  console.log(`First paint of a page of one line: ${paint('line')} ms, of an empty Vue app: ${paint('vue')} ms = 1`)
  for (const { name, atMost, of } of wanted) {
    print(name, atMost, '', rounds.map(of))
  }
}

async function measureFigure({ name, atMost, unit, measure }) {
  const values = []
  for (let run = 0; run < 5; run += 1) {
    const phone = await takePhone()
    try {
      values.push(await measure(phone, run))
    } finally {
      await phone.close()
    }
  }
  print(name, atMost, unit, values)
}

const median = values => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]

/** The median counts; behind it the least and the most. */
function print(name, atMost, unit, values) {
  const text = value => value.toFixed(unit ? (value < 100 ? 1 : 0) : 2)
  const middle = median(values)
  const spread = `${text(Math.min(...values))} to ${text(Math.max(...values))}`
  const figure = `${text(middle)} ${unit}`.padEnd(9)
  console.log(`${name.padEnd(63)} ${figure} (${spread})   at most ${atMost}${middle > atMost ? '   MISSED' : ''}`)
}

// The newcomers' popup would cover the page that is measured.
const server = await startServer({ records: { newcomerReward: undefined } })
const goodsId = server.records.goods[1].productId
const clipId = server.records.works.find(({ type }) => type === 0).id
const isWanted = ({ name }) => name.includes(process.argv[2] ?? '')
const loads = pageLoads.filter(isWanted)
if (loads.length) await measurePageLoads(loads)
for (const figure of figures.filter(isWanted)) await measureFigure(figure)
await server.close()
