// Makes src/static/iconfont/iconfont.woff2 and iconfont.css anew from the drawings in src/static/iconfont/icons.
// Run: node scripts/iconfont.mjs
//
// To add an icon, put an SVG of 24 x 24 units there, named like its class (icon-cart.svg gives .icon-cart), and run
// the command. Drawings consist of <path> elements; fill, stroke and stroke-width may stand on the <svg> or a <path>.
// The tools below are needed only here: npm puts them into a temporary folder, not among the app's dependencies.
import { spawnSync } from 'node:child_process'
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

const TOOLS = ['pathkit-wasm@1.0.0', 'svg2ttf@6.1.0', 'wawoff2@2.0.1']
const FOLDER = fileURLToPath(new URL('../src/static/iconfont/', import.meta.url))
const EM = 960 // font units of the 24-unit drawing box
const SCALE = EM / 24
const BASELINE = 840 // the box reaches from 120 below the baseline to 840 above it
const FIRST_CODE = 0xe600

/**
 * The contours of a path: each a start point and segments, lists of zero to two control points and an end point.
 * Conic segments (arcs) become two quadratic ones.
 */
function contoursOf(PathKit, path) {
  const contours = []
  for (const [verb, ...numbers] of path.toCmds()) {
    const points = []
    for (let i = 0; i + 1 < numbers.length; i += 2) points.push([numbers[i], numbers[i + 1]])
    const contour = contours.at(-1)
    if (verb === PathKit.MOVE_VERB) contours.push({ start: points[0], segments: [] })
    else if (verb === PathKit.CONIC_VERB) {
      const [from, [control, to], weight] = [contour.segments.at(-1)?.at(-1) ?? contour.start, points, numbers[4]]
      const left = from.map((value, axis) => (value + weight * control[axis]) / (1 + weight))
      const right = to.map((value, axis) => (value + weight * control[axis]) / (1 + weight))
      const middle = left.map((value, axis) => (value + right[axis]) / 2)
      contour.segments.push([left, middle], [right, to])
    } else if (verb !== PathKit.CLOSE_VERB) contour.segments.push(points)
  }
  return contours.filter(contour => contour.segments.length > 0)
}

/** A contour's points as a polygon with four corners to a segment. */
function polygonOf({ start, segments }) {
  const corners = [start]
  for (const segment of segments) {
    const curve = [corners.at(-1), ...segment]
    for (const t of [0.25, 0.5, 0.75, 1]) {
      let points = curve
      while (points.length > 1) {
        const rest = points.slice(1)
        points = rest.map((point, i) => point.map((value, axis) => points[i][axis] * (1 - t) + value * t))
      }
      corners.push(points[0])
    }
  }
  return corners
}

const edgesOf = polygon => polygon.map((corner, i) => [corner, polygon[(i + 1) % polygon.length]])
const isClockwise = polygon => edgesOf(polygon).reduce((sum, [[x1, y1], [x2, y2]]) => sum + x1 * y2 - x2 * y1, 0) < 0
function isInside([x, y], polygon) {
  const crossed = edgesOf(polygon).filter(
    ([[x1, y1], [x2, y2]]) => y1 > y !== y2 > y && x < x1 + ((y - y1) / (y2 - y1)) * (x2 - x1),
  )
  return crossed.length % 2 === 1
}

function reversed({ start, segments }) {
  const points = [start, ...segments.flat()].reverse()
  const [first, ...rest] = points
  return {
    start: first,
    segments: segments
      .map(({ length }) => length)
      .reverse()
      .map(length => rest.splice(0, length)),
  }
}

/** Path text in which holes run against the areas around them, since a font fills by winding direction. */
function pathText(contours) {
  const polygons = contours.map(polygonOf)
  const pair = point => point.map(Math.round).join(' ')
  return contours
    .map((contour, i) => {
      const depth = polygons.filter((other, j) => j !== i && isInside(polygons[i][2], other)).length
      const { start, segments } = isClockwise(polygons[i]) === (depth % 2 === 0) ? contour : reversed(contour)
      return `M${pair(start)}${segments.map(points => ' LQC'[points.length] + points.map(pair).join(' ')).join('')}Z`
    })
    .join('')
}

/** The filled outline of one drawing, in font units: strokes become areas, and overlapping areas one. */
function outline(PathKit, svg, file) {
  const attributes = tag => Object.fromEntries([...tag.matchAll(/([\w-]+)="([^"]*)"/g)].map(match => match.slice(1)))
  const [root, ...others] = svg.match(/<[a-z][^>]*>/g)
  const frame = attributes(root)
  if (frame.viewBox !== '0 0 24 24') throw new Error(`${file}: the viewBox must be "0 0 24 24"`)
  const whole = PathKit.NewPath()
  const add = area => {
    if (!whole.op(area, PathKit.PathOp.UNION)) throw new Error(`${file}: its areas can't be joined`)
    area.delete()
  }
  for (const tag of others) {
    const path = { ...frame, ...attributes(tag) }
    if (!tag.startsWith('<path') || path.transform) throw new Error(`${file}: can't draw ${tag}`)
    const shape = PathKit.FromSVGString(path.d)
    if (!shape) throw new Error(`${file}: can't read the path ${path.d}`)
    shape.transform(SCALE, 0, 0, 0, -SCALE, BASELINE, 0, 0, 1)
    if (path.fill !== 'none') add(shape.copy())
    if (path.stroke && path.stroke !== 'none') {
      const width = Number(path['stroke-width'] ?? 1) * SCALE
      add(shape.copy().stroke({ width, cap: PathKit.StrokeCap.ROUND, join: PathKit.StrokeJoin.ROUND }))
    }
    shape.delete()
  }
  const contours = contoursOf(PathKit, whole)
  whole.delete()
  if (contours.length === 0) throw new Error(`${file}: nothing is drawn`)
  return pathText(contours)
}

const tools = mkdtempSync(join(tmpdir(), 'iconfont-'))
try {
  const install = ['install', '--prefix', tools, '--ignore-scripts', '--no-audit', '--no-fund', ...TOOLS]
  const { status } = spawnSync('npm', install, {
    cwd: tools,
    stdio: ['ignore', 'ignore', 'inherit'],
    shell: process.platform === 'win32',
  })
  if (status !== 0) throw new Error('npm could not install the font tools')
  const require = createRequire(join(tools, 'index.js'))
  const wasmBinary = readFileSync(require.resolve('pathkit-wasm/bin/pathkit.wasm'))
  const PathKit = await require('pathkit-wasm/bin/pathkit.js')({ wasmBinary })

  const icons = readdirSync(join(FOLDER, 'icons'))
    .filter(file => file.endsWith('.svg'))
    .sort()
    .map((file, index) => ({
      name: file.slice(0, -'.svg'.length),
      code: (FIRST_CODE + index).toString(16),
      d: outline(PathKit, readFileSync(join(FOLDER, 'icons', file), 'utf8'), file),
    }))

  const glyphs = icons.map(({ name, code, d }) => `<glyph glyph-name="${name}" unicode="&#x${code};" d="${d}"/>`)
  const font = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="iconfont" horiz-adv-x="${EM}">
<font-face font-family="iconfont" units-per-em="${EM}" ascent="${BASELINE}" descent="${BASELINE - EM}"/>
<missing-glyph/>${glyphs.join('\n')}</font></defs></svg>`
  const ttf = require('svg2ttf')(font, { ts: 0, version: '1.0' })
  const woff2 = await require('wawoff2').compress(ttf.buffer)
  writeFileSync(join(FOLDER, 'iconfont.woff2'), woff2)

  const rules = icons.map(({ name, code }) => `.${name}::before {\n  content: "\\${code}";\n}\n`)
  writeFileSync(
    join(FOLDER, 'iconfont.css'),
    `/* Made by scripts/iconfont.mjs: change that script or the drawings, not this file. */
@font-face {
  font-family: "iconfont";
  src: url("./iconfont.woff2") format("woff2");
  font-display: block;
}

@font-face {
  font-family: "fontNumber";
  src: url("./number.woff2") format("woff2");
  font-weight: 100 900;
  font-display: swap;
}

.iconfont {
  font-family: iconfont, sans-serif;
  font-style: normal;
  font-weight: normal;
  line-height: 1;
  -webkit-font-smoothing: antialiased;
}

.fontNumber {
  font-family: fontNumber, sans-serif;
}

${rules.join('\n')}`,
  )
  console.log(`${icons.length} icons, ${woff2.length} bytes`)
} finally {
  rmSync(tools, { recursive: true, force: true })
}
