/*
 * Answers a path below "images/" with a picture drawn on the spot. One table maps each path to a
 * function instead of finished markup, so loading the module draws nothing and a lookup draws just
 * the picture asked for. Some rows are written out; others are generated from small tables of
 * names and things, then spread into the same table, where a later row replaces an earlier one
 * with the same path. What comes back is SVG markup even where the path ends in .png or .jpg, so
 * the content type can't be taken from the ending.
 */
import { backdrop, font, place, shadow, svg } from './svg'
import type { Thing } from './things'

/**
 * Called with a colour while the table is being built, it returns the function that draws later.
 * It therefore has to stand above the table, as a `const` can't be used before its line has run.
 * The stripe and the bar are white at 85 per cent, so a little of the card's colour shows through
 * and one argument is enough to tell two cards apart.
 */
const bankCard = (colour: string) => () =>
  svg(
    200,
    200,
    `<rect x="12" y="38" width="176" height="124" rx="18" fill="${colour}"/><path fill="#fff" fill-opacity=".85" d="M12 66h176v24H12zM32 122h56v14H32z"/>`,
  )
/**
 * Also returns a drawing function rather than a picture, and is called at load time by the
 * generated rows, so it must be defined before them. It paints no ground: whatever the page has
 * behind the icon stays visible. Pictures that need a backdrop or a second thing call `svg`
 * themselves.
 */
const alone = (thing: Thing) => () => svg(200, 200, place({ thing, x: 100, y: 100, size: 184 }))

/**
 * Both numbers must repeat those given to `svg`, otherwise part of the picture stays bare: 750 and
 * 500 give the path "M0 0h750v500H0z". The gradient's id is fixed, so use this once per picture; a
 * second call would define the same id again and both areas would refer to one gradient. It has to
 * come first in the markup, as SVG paints later elements over earlier ones.
 */
const ground = (width: number, height: number, from: string, to: string) =>
  `${backdrop('ground', from, to)}<path fill="url(#ground)" d="M0 0h${width}v${height}H0z"/>`

/**
 * Two white bubbles without a ground, drawn for a square of 200, so that the round icon and the
 * rounded square one can share them. The larger outline curves around the smaller with a gap of
 * about 7 units. Both have the same white, and without that gap they would run into one shape.
 */
const chat =
  '<path fill="#fff" d="M82 52c-31 0-56 20-56 45 0 14 8 27 21 35l-5 17 20-10c6 2 13 3 20 3h3c-1-4-2-8-2-12 0-24 24-43 52-43h3C133 66 110 52 82 52z"/><path fill="#fff" d="M176 131c0-20-20-36-43-36s-43 16-43 36 20 36 43 36c5 0 10-1 15-2l16 9-4-15c10-7 16-17 16-28z"/>'

/**
 * Only the path data, for a square of 48. The plain and the selected icon both use it, with the
 * same stroke width of 3, so the heart keeps its outline and place when one is swapped for the
 * other.
 */
const heart = 'M24 41C9 31 5 24 5 17A9.5 9.5 0 0 1 24 14 9.5 9.5 0 0 1 43 17C43 24 39 31 24 41z'
/**
 * Outline icons in a square of 48. Half of the stroke falls outside the path, so a path has to
 * stay at least 1.5 away from the edges or it is cut; the heart begins at x = 5 and its line
 * therefore at 3.5.
 */
const line = (path: string) =>
  svg(48, 48, `<path fill="none" stroke="#333" stroke-width="3" stroke-linejoin="round" d="${path}"/>`)

/** Tiles of the merchant's menu. Each edition has a set of its own. */
const menuThings: Record<string, Thing> = {
  'invitation-reward': 'gift',
  'blind-box': 'puzzle',
  'store-value': 'purse',
  'consume-red-packet': 'red-packet',
  'secondary-card': 'ticket',
  'flash-sale': 'alarm-clock',
  'group-solitaire': 'speech',
  'group-buy': 'balloon',
  'activity-enroll': 'pencil',
  stockholder: 'crown',
  customer: 'woman',
  order: 'receipt',
  'goods-poster': 'palette',
  'collection-pay': 'money',
  scan: 'camera',
  assets: 'coin',
  staff: 'person',
  'goods-manage': 'parcel',
  'set-up': 'gear',
}
/**
 * Each name yields two rows, one per folder, both with the same thing: `scan` becomes
 * "app/w-store/menu2/scan.png" and "app/w-store/menu-senior/scan.png", each showing the camera.
 * `flatMap` removes just the level that the folders add, so `Object.fromEntries` still receives
 * pairs of path and function; a plain `map` would hand it pairs of pairs. A new name in the table
 * above therefore needs no change here.
 */
const menuTiles = Object.fromEntries(
  Object.entries(menuThings).flatMap(([name, thing]) =>
    ['menu2', 'menu-senior'].map(folder => [`app/w-store/${folder}/${name}.png`, alone(thing)]),
  ),
)

/** What a store sells in the app. */
const orderCovers = Object.fromEntries(
  Object.entries({
    'secondary-card': 'ticket',
    'cashier-order': 'money',
    'blind-box': 'puzzle',
    recharge: 'purse',
  }).map(([name, thing]) => [
    `app/w-store/order-${name}-cover.jpg`,
    () =>
      svg(
        200,
        200,
        `${ground(200, 200, '#fff1d6', '#ffd9a0')}${place({ thing: thing as Thing, x: 100, y: 100, size: 120 })}`,
      ),
  ]),
)

/** What merchants stick on their goods posters. */
const stickers = Object.fromEntries(
  [
    ['新品', '#34af4d'],
    ['热卖', '#f23456'],
    ['特价', '#f08a1d'],
    ['推荐', '#4449cf'],
  ].map(([word, colour], index) => [
    `app/goods-poster/tag-${index}.png`,
    () =>
      svg(
        180,
        180,
        `<g fill="${colour}"><rect x="22" y="22" width="136" height="136" rx="20"/><rect x="22" y="22" width="136" height="136" rx="20" transform="rotate(45 90 90)"/></g><circle cx="90" cy="90" r="66" fill="none" stroke="#fff" stroke-width="4"/><text x="90" y="108" fill="#fff" font-size="48" font-weight="700" font-family="sans-serif" text-anchor="middle">${word}</text>`,
      ),
  ]),
)

/** What leads on from a store customer's own page. */
const mineThings: Record<string, Thing> = {
  waitpay: 'purse',
  underway: 'alarm-clock',
  complete: 'star',
  order: 'receipt',
  surplus: 'money',
  assets: 'coin',
  card: 'ticket',
  spread: 'speech',
  profit: 'crown',
  poster: 'palette',
  password: 'lock',
}
/**
 * These rows share their folder with "bg.png", which is written out in the table below. They are
 * spread in after it, so an entry named `bg` here would silently replace that background.
 */
const mineTiles = Object.fromEntries(
  Object.entries(mineThings).map(([name, thing]) => [`app/w-store/mine/${name}.png`, alone(thing)]),
)

/** Pictures that every tenant's app finds among the platform's static resources, by their path below "images/". */
const images: Record<string, () => string> = {
  'image-default-face.png': () =>
    svg(
      200,
      200,
      `${ground(200, 200, '#f3f4f6', '#dfe3e8')}<circle cx="100" cy="80" r="36" fill="#fff"/><path fill="#fff" d="M30 200c0-44 30-72 70-72s70 28 70 72z"/>`,
    ),
  'image-default-qrcode.png': () =>
    svg(
      200,
      200,
      `${ground(200, 200, '#fff', '#fff')}<path fill="none" stroke="#c9ced6" stroke-width="12" d="M26 26h48v48H26zM126 26h48v48h-48zM26 126h48v48H26z"/><path fill="#c9ced6" d="M44 44h12v12H44zM144 44h12v12h-12zM44 144h12v12H44zM126 126h18v18h-18zM156 156h18v18h-18zM126 160h12v14h-12zM160 126h14v14h-14zM96 30h12v40H96zM30 96h40v12H30zM96 96h30v12H96z"/>`,
    ),
  'image-default-seat.png': () =>
    svg(
      400,
      400,
      `${ground(400, 400, '#f8f6f3', '#ece7df')}${shadow(200, 290, 190)}${place({ thing: 'shopping-bag', x: 200, y: 195, size: 170 })}`,
    ),
  'image-collect.png': () => line(heart),
  'image-collect-selected.png': () =>
    svg(48, 48, `<path fill="#f23456" stroke="#f23456" stroke-width="3" stroke-linejoin="round" d="${heart}"/>`),
  'image-share.png': () => line('M27 12 42 25 27 38V30C16 30 10 33 6 39 7 27 14 20 27 20z'),
  'data-null.svg': () =>
    svg(
      400,
      300,
      `<ellipse cx="200" cy="170" rx="150" ry="96" fill="#f1f2f4"/>${shadow(200, 246, 200)}${place({ thing: 'parcel', x: 200, y: 168, size: 160 })}${place({ thing: 'leaf', x: 306, y: 84, size: 54, turn: 20 })}`,
    ),
  'app/w-store/store-share-cover-bg.png': () =>
    svg(
      1000,
      800,
      `${ground(1000, 800, '#ffb199', '#e5493a')}<circle cx="503" cy="168" r="88" fill="#fff"/><circle cx="503" cy="168" r="130" fill="#fff" fill-opacity=".25"/>${place({ thing: 'sparkles', x: 250, y: 190, size: 120 })}${place({ thing: 'shop', x: 800, y: 380, size: 260 })}<path fill="#7d1d12" fill-opacity=".35" d="M0 520h1000v280H0z"/>`,
    ),
  'plugins/doctor-store/writtenoff.png': () =>
    svg(
      200,
      200,
      '<g transform="rotate(-18 100 100)" fill="none" stroke="#9aa1ab"><circle cx="100" cy="100" r="88" stroke-width="6"/><circle cx="100" cy="100" r="76" stroke-width="2"/><text x="100" y="114" fill="#9aa1ab" stroke="none" font-size="40" font-weight="700" font-family="sans-serif" text-anchor="middle">已核销</text></g>',
    ),
  ...menuTiles,
  'app/w-store/store-share-cover-img.png': () =>
    svg(
      1164,
      756,
      `${ground(1164, 756, '#ffc9b5', '#e5604c')}${place({ thing: 'shop', x: 880, y: 300, size: 380 })}${place({ thing: 'sparkles', x: 230, y: 200, size: 130 })}<path fill="#7d1d12" fill-opacity=".35" d="M0 480h1164v276H0z"/>`,
    ),
  'app/w-store/update-qrcode-bg-img.png': () =>
    svg(
      600,
      800,
      `${ground(600, 800, '#f3f5f7', '#e3e7ec')}<rect x="60" y="90" width="480" height="620" rx="32" fill="#fff"/><circle cx="140" cy="180" r="42" fill="#cfd6de"/><path fill="#dfe4ea" d="M204 156h190v20H204zM204 190h120v16H204z"/><g transform="translate(150 290) scale(1.5)"><path fill="none" stroke="#98a2ae" stroke-width="12" d="M26 26h48v48H26zM126 26h48v48h-48zM26 126h48v48H26z"/><path fill="#98a2ae" d="M44 44h12v12H44zM144 44h12v12h-12zM44 144h12v12H44zM126 126h18v18h-18zM156 156h18v18h-18zM126 160h12v14h-12zM160 126h14v14h-14zM96 30h12v40H96zM30 96h40v12H30zM96 96h30v12H96z"/></g>`,
    ),
  'app/w-store/mine/bg.png': () =>
    svg(
      750,
      500,
      `${ground(750, 500, '#ffd3c4', '#f1f1f1')}<circle cx="640" cy="90" r="170" fill="#fff" fill-opacity=".3"/>`,
    ),
  'app/login-header-bg.png': () =>
    svg(
      750,
      500,
      `${ground(750, 500, '#ffe3da', '#ffffff')}${place({ thing: 'shopping-bag', x: 600, y: 210, size: 220, turn: 8 })}`,
    ),
  'app/dealer-ranking.png': () =>
    svg(
      750,
      460,
      `${ground(750, 460, '#8f2414', '#d9482f')}<circle cx="560" cy="260" r="210" fill="#fff" fill-opacity=".08"/>${place({ thing: 'sparkles', x: 400, y: 270, size: 70 })}${place({ thing: 'crown', x: 575, y: 280, size: 210, turn: 8 })}`,
    ),
  'app/blind-box2/activity-box.png': alone('gift'),
  'app/blind-box2/activity-box-open.png': () =>
    svg(
      200,
      200,
      `<path fill="#b43a2e" d="M22 96h156l-12 88H34z"/><path fill="#8f2a22" d="M30 96 14 62h66l20 34z"/><path fill="#d8503f" d="m100 96 20-34h66l-16 34z"/>${place({ thing: 'sparkles', x: 100, y: 58, size: 96 })}<path fill="#ffd36b" d="M88 104h24v80H88z"/>`,
    ),
  'app/invite-prize/receive.png': () =>
    svg(
      400,
      240,
      place({ thing: 'gift', x: 200, y: 130, size: 170 }) +
        place({ thing: 'sparkles', x: 80, y: 70, size: 80 }) +
        place({ thing: 'balloon', x: 320, y: 90, size: 120 }),
    ),
  'app/consume-red-packet/unpack.png': () =>
    svg(
      200,
      200,
      `<circle cx="100" cy="100" r="96" fill="#f3c25a"/><circle cx="100" cy="100" r="80" fill="#ffdf94"/><path fill="none" stroke="#9c3f12" stroke-width="13" d="M52 64h96M40 102h120M78 64v38q0 34-28 50M124 64v92"/>`,
    ),
  'app/gift-bag-header.png': () =>
    svg(
      650,
      260,
      `${place({ thing: 'sparkles', x: 150, y: 120, size: 90 })}${place({ thing: 'balloon', x: 500, y: 110, size: 130, turn: 12 })}${place({ thing: 'gift', x: 325, y: 140, size: 230 })}`,
    ),
  'app/icon-weixin.png': () => svg(200, 200, `<circle cx="100" cy="100" r="100" fill="#3fbf5c"/>${chat}`),
  'app/icon-weixin-time-line.png': () =>
    svg(
      200,
      200,
      '<circle cx="100" cy="100" r="100" fill="#f1b53b"/><circle cx="100" cy="100" r="46" fill="none" stroke="#fff" stroke-width="24" stroke-dasharray="30 6"/>',
    ),
  'app/pay-mode-balance.png': alone('purse'),
  'app/pay-mode-digital.png': alone('coin'),
  'app/pay-mode-see.png': alone('phone'),
  'app/pay-mode-cash.png': alone('money'),
  'app/pay-mode-join.png': bankCard('#3b6fd4'),
  'app/pay-mode-yunfastpay.png': bankCard('#d4573b'),
  'app/pay-mode-wx.png': () => svg(200, 200, `<rect width="200" height="200" rx="48" fill="#3fbf5c"/>${chat}`),
  'app/pay-mode-alipay.png': () =>
    svg(
      200,
      200,
      '<rect width="200" height="200" rx="48" fill="#1677ff"/><text x="100" y="138" fill="#fff" font-size="112" font-family="sans-serif" text-anchor="middle">支</text>',
    ),
  'app/online-service.png': alone('headphones'),
  'app/goods-off-shelf.png': () =>
    svg(
      200,
      200,
      `<circle cx="100" cy="100" r="92" fill="#2b2422" fill-opacity=".68"/><text x="100" y="114" fill="#fff" font-size="42" font-weight="600" font-family="${font}" text-anchor="middle">已下架</text>`,
    ),
  'icon_shop_order_send.png': alone('clipboard'),
  'icon-rights-apply-only-refund.png': alone('money'),
  'icon-rights-apply-only-refund-product.png': alone('parcel'),
  ...orderCovers,
  ...stickers,
  ...mineTiles,
  'app/w-store/order/wait.png': alone('alarm-clock'),
  'app/w-store/order/complete.png': alone('star'),
  'plugins/device-scan/1.png': () =>
    svg(
      200,
      200,
      '<path fill="none" stroke="#98a2ae" stroke-width="10" d="M20 60V20h40M140 20h40v40M180 140v40h-40M60 180H20v-40"/><path stroke="#f23456" stroke-width="8" d="M20 100h160"/>',
    ),
  'plugins/device-scan/2.png': () =>
    svg(
      400,
      300,
      `<ellipse cx="200" cy="165" rx="170" ry="110" fill="#f1f2f4"/>${place({ thing: 'radio', x: 150, y: 165, size: 150 })}${place({ thing: 'phone', x: 285, y: 165, size: 120, turn: 12 })}`,
    ),
}

/**
 * The path has to match a row exactly, ending included; nothing is stripped from it. The check for
 * own keys matters because the rows are called: "toString" would otherwise run the inherited
 * method and return "[object Object]" as if it were a picture. Unknown paths give undefined.
 * Results aren't kept, so asking twice draws twice.
 */
export const drawStaticImage = (path: string) => (Object.hasOwn(images, path) ? images[path]?.() : undefined)
