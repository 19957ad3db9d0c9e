// node scripts/clips.mjs [NAME ...]: draws the demo platform's short clips and their covers anew, which takes
// as long as they last.
import { readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { dirname, join, resolve } from 'node:path'
import { chromium } from 'playwright-core'
import { browserOptions } from './steps.mjs'

/**
 * `things` are files of the drawings, the main one first. `words` come one after another. Moves: "turn" before the camera,
 * "rain" down to the table, "rise" out of a parcel, "dance" side by side. What stands in a page of its own width is `isWide`,
 * the others fill a phone's screen.
 */
const clips = {
  sneaker: {
    move: 'turn',
    things: ['1f45f', '2601-fe0f', '2728'],
    colours: ['#dff1ff', '#7fb6e6'],
    words: ['踩下去的第一秒', '像踩在云上', '五公里不累脚'],
  },
  strawberry: {
    move: 'rain',
    things: ['1f353', '1f353', '1f95b'],
    colours: ['#ffeef0', '#f58c9b'],
    words: ['丹东的第一茬', '先看颜色', '再闻一闻 好甜'],
  },
  coffee: {
    move: 'dance',
    things: ['2615', '1f95b', '1f36a'],
    colours: ['#f6eadc', '#b98560'],
    words: ['早八人的三分钟', '奶泡要绵', '开工！'],
  },
  lipstick: {
    move: 'turn',
    things: ['1f484', '1f48e', '2728'],
    colours: ['#ffe7ee', '#d9577f'],
    words: ['黄皮试色', '薄涂 日常', '厚涂 气场全开'],
  },
  headphones: {
    move: 'dance',
    things: ['1f3a7', '1f3b8', '1f3b6'],
    colours: ['#e5e4ff', '#6a63c9'],
    words: ['地铁里戴上它', '世界安静了', '只剩鼓点'],
  },
  teddy: {
    move: 'rise',
    things: ['1f9f8', '1f381', '1f388'],
    colours: ['#fff3da', '#efb45c'],
    words: ['女儿的生日礼物', '猜猜是什么', '抱住就不撒手'],
  },
  tent: {
    move: 'turn',
    things: ['26fa', '1f332', '1f525'],
    colours: ['#d8f0e2', '#2f8265'],
    words: ['周末去山里', '五分钟搭好', '今晚看星星'],
  },
  noodles: {
    move: 'rain',
    things: ['1f35c', '1f95a', '1f990'],
    colours: ['#fff0d6', '#e38a3c'],
    words: ['一个人的晚饭', '加蛋 加虾', '汤都喝完了'],
  },
  plant: {
    move: 'dance',
    things: ['1fab4', '1f335', '1f337'],
    colours: ['#e9f8e4', '#74b566'],
    words: ['阳台改造第 7 天', '它又长新叶了', '一周只浇一次水'],
  },
  suitcase: {
    move: 'rise',
    things: ['1f9f3', '1f576-fe0f', '1f4f7'],
    colours: ['#e1f3fb', '#4ca3c7'],
    words: ['20 寸能装多少', '三天两夜 全在这', '出发'],
  },
  cake: {
    move: 'rise',
    things: ['1f370', '1f353', '1f382'],
    colours: ['#fff1f4', '#f3a6b7'],
    words: ['今天谁生日', '奶油不腻', '一人一块 不许抢'],
  },
  basketball: {
    move: 'rain',
    things: ['1f3c0', '1f45f', '1f964'],
    colours: ['#ffe8d5', '#d96b2b'],
    words: ['下班后的一小时', '手感不错', '明天还来'],
  },
  // What store owners see of each kind of campaign.
  'blind-box': {
    isWide: true,
    move: 'rise',
    things: ['1f381', '1fa99', '1f389'],
    colours: ['#efe6ff', '#8f6fd8'],
    words: ['顾客开一组盲盒', '喊好友一起拆', '到店领奖'],
  },
  'invite-prize': {
    isWide: true,
    move: 'dance',
    things: ['1f381', '1f469', '1f468'],
    colours: ['#fff0e0', '#ef9a4e'],
    words: ['挑一件奖品', '请好友来助力', '人齐了 到店领'],
  },
  'red-packet': {
    isWide: true,
    move: 'rain',
    things: ['1f9e7', '1fa99', '1f9e7'],
    colours: ['#ffe9e2', '#d94b38'],
    words: ['红包发到群里', '顾客随手一领', '到店付款时抵扣'],
  },
  'secondary-card': {
    isWide: true,
    move: 'turn',
    things: ['1f3ab', '2b50', '2728'],
    colours: ['#e2f4f1', '#3f9f8f'],
    words: ['顾客一次付款', '分次到店使用', '还能送给好友'],
  },
  recharge: {
    isWide: true,
    move: 'rise',
    things: ['1f4b0', '1fa99', '1f381'],
    colours: ['#fff7da', '#e0a92e'],
    words: ['顾客充值', '小店多送一点', '下次还来'],
  },
}

const wanted = process.argv.slice(2)
/**
 * The assets are found by way of the package's own package.json, wherever it is installed.
 */
const drawings = join(
  dirname(createRequire(import.meta.url).resolve('@lobehub/fluent-emoji-3d/package.json')),
  'assets',
)
/**
 * As data URLs the drawings need no server, and they don't taint the canvas, which could otherwise
 * be neither exported nor recorded.
 */
const addressOf = thing => `data:image/webp;base64,${readFileSync(join(drawings, `${thing}.webp`), 'base64')}`

/** Runs in the page. */
async function film({ move, things, colours, words, isWide }) {
  // Every move is laid out for 360 by 640. In a wide clip the scene's middle, 180/360, lands at
  // 290 + 171 = 461 and -155 + 342 = 187, right of the words, and what lies above y 163 is cut
  // off.
  const [width, height] = isWide ? [632, 360] : [360, 640]
  // Beside the words there is room for the scene without what is above it.
  const [size, left, top, wordsAt] = isWide ? [0.95, 290, -155, [150, 190]] : [1, 0, 0, [180, 150]]
  // "turn" makes whole swings in this time, so its scene ends where it began.
  const seconds = 6
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  document.body.replaceChildren(canvas)
  const pen = canvas.getContext('2d', { alpha: false })
  // The order of `things` is kept, since the moves pick pictures by place. Decoding comes first
  // because an image that isn't loaded yet would draw nothing.
  const pictures = await Promise.all(
    things.map(async src => {
      const picture = Object.assign(new Image(), { src })
      await picture.decode()
      return picture
    }),
  )

  // Quick at first, then slowing: 0.5 gives 0.875. Values outside 0 to 1 are clamped, so callers
  // can pass times before the start or after the end.
  const ease = part => 1 - (1 - Math.min(1, Math.max(0, part))) ** 3
  // `x` and `y` are the picture's middle. Squeezing comes after turning, so it narrows the picture
  // along its own width.
  function place(picture, x, y, size, { turn = 0, squeeze = 1 } = {}) {
    pen.save()
    pen.translate(x, y)
    pen.rotate(turn)
    pen.scale(squeeze, 1)
    pen.drawImage(picture, -size / 2, -size / 2, size, size)
    pen.restore()
  }
  // The angle 7 is more than a full circle (about 6.28), which draws the whole ellipse.
  function shadow(x, y, size) {
    pen.fillStyle = 'rgba(40, 25, 20, 0.16)'
    pen.beginPath()
    pen.ellipse(x, y, size / 2, size / 12, 0, 0, 7)
    pen.fill()
  }

  const moves = {
    // The width swings between 0.44 and 1 twice a clip, the tilt once. At 1.5 s the main picture
    // is at its narrowest and tilted by 0.1.
    turn(time) {
      const swing = Math.sin((time / seconds) * 2 * Math.PI)
      shadow(180, 478, 210)
      place(pictures[0], 180, 360, 260, {
        squeeze: 0.72 + 0.28 * Math.cos((time / seconds) * 4 * Math.PI),
        turn: swing * 0.1,
      })
      place(pictures[1], 70 + swing * 16, 215, 84)
      place(pictures[2], 292 - swing * 16, 240, 70, { turn: swing * 0.4 })
    },
    // Five falls share three pictures, so the first two come down twice. They start 0.55 s apart,
    // the last at 2.2 s, and land after 0.5 s.
    rain(time) {
      const spots = [
        [180, 400, 220],
        [92, 455, 120],
        [270, 460, 128],
        [120, 330, 96],
        [250, 325, 90],
      ]
      for (const [at, [x, y, size]] of spots.entries()) {
        const since = time - at * 0.55
        if (since < 0) continue
        // Squared, the fall speeds up: halfway through its time a picture has come a quarter of
        // the way. It starts at y -120, out of sight even at the largest size.
        const fall = Math.min(1, since / 0.5) ** 2
        // The hop starts from 0 at the landing, so nothing jumps, and dies away from at most 34
        // px.
        const hop = since > 0.5 ? Math.abs(Math.sin((since - 0.5) * 7)) * 34 * Math.exp(-(since - 0.5) * 3) : 0
        shadow(x, y + size * 0.46, size * 0.8 * fall)
        place(pictures[at % 3], x, -120 + (y + 120) * fall - hop, size, { turn: (1 - fall) * 1.4 })
      }
    },
    rise(time) {
      // The parcel shakes until 1.4 s; then the things come out until 2.5 s.
      const part = ease((time - 1.4) / 1.1)
      const shake = time < 1.4 ? Math.sin(time * 26) * 0.05 : 0
      shadow(180, 510, 250)
      if (part > 0) {
        place(pictures[0], 180, 470 - part * 150, 90 + part * 160, { turn: Math.sin(time * 2) * 0.06 })
        place(pictures[1], 180 - part * 112, 440 - part * 190, part * 92, { turn: -0.2 })
        place(pictures[2], 180 + part * 112, 440 - part * 215, part * 88, { turn: 0.2 })
      }
      // Drawn last, so that the things seem to come from behind its edge.
      place(parcel, 180, 452, 170, { turn: shake })
    },
    dance(time) {
      for (const [at, [x, y, size]] of [
        [180, 390, 220],
        [76, 300, 104],
        [288, 290, 104],
      ].entries()) {
        // One hop a second; the 0.8 between neighbours keeps them from jumping together. The
        // shadow shrinks as its picture rises.
        const beat = Math.abs(Math.sin(time * Math.PI + at * 0.8))
        shadow(x, y + size * 0.47, size * (0.85 - beat * 0.15))
        place(pictures[at], x, y - beat * 26, size, { turn: Math.sin(time * Math.PI + at) * 0.12 })
      }
    },
  }
  const parcel = pictures.at(-1)
  const ground = pen.createLinearGradient(0, 0, 0, height)
  ground.addColorStop(0, colours[0])
  ground.addColorStop(1, colours[1])

  // Words share the time evenly: with three, 2.5 s gives 2.5 / 6 * 3 = 1.25, the second. A caller
  // may name the word instead.
  function draw(time, word = Math.floor((time / seconds) * words.length)) {
    // The ground wipes the last frame, and is filled before the scene is moved and scaled so that
    // it covers the whole canvas.
    pen.fillStyle = ground
    pen.fillRect(0, 0, width, height)
    pen.save()
    pen.translate(left, top)
    pen.scale(size, size)
    pen.fillStyle = 'rgba(255, 255, 255, 0.28)'
    pen.beginPath()
    pen.arc(180, 360, 168, 0, 7)
    pen.fill()
    moves[move](time)
    pen.restore()
    const at = Math.min(words.length - 1, word)
    // Each word fades in and rises 16 px within 0.35 s of its own start, which for the second of
    // three is 2 s.
    const part = ease((time - (at * seconds) / words.length) / 0.35)
    pen.font = `700 ${words[at].length > 8 ? 32 : 38}px 'Noto Sans CJK SC', sans-serif`
    pen.textAlign = 'center'
    pen.lineJoin = 'round'
    pen.globalAlpha = part
    pen.lineWidth = 8
    pen.strokeStyle = 'rgba(50, 25, 20, 0.75)'
    pen.fillStyle = '#fff'
    const [x, y] = wordsAt
    // The outline goes first; the filling then covers its inner half.
    pen.strokeText(words[at], x, y + (1 - part) * 16)
    pen.fillText(words[at], x, y + (1 - part) * 16)
    // Left translucent, the next frame's ground would let this one show through.
    pen.globalAlpha = 1
  }

  // What `evaluate` returns has to be serialisable, so the bytes travel as base64.
  const textOf = blob =>
    blob
      .arrayBuffer()
      .then(buffer => btoa(Array.from(new Uint8Array(buffer), byte => String.fromCharCode(byte)).join('')))

  // At 3 s all things have fallen or risen; word 0 puts the first words on the cover, where the
  // time alone would give the second.
  draw(3, 0)
  const cover = await new Promise(resolve => canvas.toBlob(resolve, 'image/webp', 0.8))
  // Puts the opening frame on the canvas before recording, in place of the cover's.
  draw(0)
  const recorder = new MediaRecorder(canvas.captureStream(24), {
    mimeType: 'video/mp4;codecs=avc1.42E01E',
    videoBitsPerSecond: 220_000,
  })
  const parts = []
  recorder.ondataavailable = ({ data }) => parts.push(data)
  // The stop event comes after the last data, so `parts` is complete only then.
  const stopped = new Promise(resolve => {
    recorder.onstop = resolve
  })
  recorder.start()
  const start = performance.now()
  // The recorder runs in real time, so the clock sets the scene: a slow frame makes the film skip,
  // not last longer.
  for (let time = 0; time < seconds; time = (performance.now() - start) / 1000) {
    draw(time)
    await new Promise(resolve => setTimeout(resolve, 40))
  }
  recorder.stop()
  await stopped
  // The keys become the endings of the files.
  return { mp4: await textOf(new Blob(parts)), webp: await textOf(cover) }
}

const browser = await chromium.launch(await browserOptions())
const page = await browser.newPage()
for (const [name, clip] of Object.entries(clips)) {
  if (wanted.length && !wanted.includes(name)) continue
  const things = clip.things.map(addressOf)
  // "rise" takes its last picture as the parcel, so this one must stay at the end.
  if (clip.move === 'rise') things.push(addressOf('1f4e6'))
  // `film` is sent as source text and sees nothing of this script but its argument, in which the
  // data URLs replace the names in `things`.
  for (const [ending, content] of Object.entries(await page.evaluate(film, { ...clip, things }))) {
    const file = resolve(import.meta.dirname, `../demo/pictures/clips/${name}.${ending}`)
    writeFileSync(file, Buffer.from(content, 'base64'))
    console.log(file)
  }
}
await browser.close()
