/*
 * Builds a sample poster of 300 by 300 out of pictures and text labels. Two small factories turn a
 * place and a few varying values into view entries, and `posterConfig` lists these entries.
 */
import type { posterContext, posterViewConfig } from '@/types/poster'

/**
 * A tuple keeps the list below short; `placed` spreads it into the named fields of a view.
 */
type Place = [x: number, y: number, width: number, height: number]

const placed = ([x, y, width, height]: Place) => ({ x, y, width, height })

/**
 * `satisfies` checks the config against the poster's type without widening it. The origin in front
 * makes the picture's address absolute.
 */
const picture = (img: string, borderRadius: number, place: Place) => ({
  name: 'imageBox',
  id: 'picture',
  config: {
    ...placed(place),
    applyType: 'image',
    imageType: 'default',
    img: `${location.origin}/media/photo/${img}.svg`,
    borderRadius,
    editImg: true,
  } satisfies posterViewConfig,
})

const text = (text: string, backgroundColor: string, place: Place) => ({
  name: 'textLabel',
  id: 'text',
  config: {
    ...placed(place),
    applyType: 'text',
    text,
    backgroundColor,
    color: '#FFFFFF',
    fontSize: 16,
    lineHeight: 20,
    textAlign: 'left',
    maxRow: 999,
    borderRadius: 10,
    padding: [5, 10, 5, 10],
    editText: true,
  } satisfies posterViewConfig,
})

/**
 * Long enough to need several rows: its 14 Chinese characters at size 16 take about 224, more than
 * twice the label's width of 100. `maxRow` of 999 leaves room for them all.
 */
const long = '文本f福娃回复和外语番外UI反悔啊'

/**
 * Places are x, y, width, height. A radius of 25 is half the side of a 50 by 50 picture and so
 * makes it a circle. The picture at 100, 200 overlaps two labels, one listed before it and one
 * after.
 */
export const posterConfig: posterContext = {
  box: { width: 300, height: 300, backgroundColor: '#692424' },
  view: [
    picture('sneaker.sky.front', 5, [0, 200, 50, 50]),
    text(long, 'rgba(0, 81, 255, 0.97)', [10, 10, 100, 80]),
    text(long, '#f00', [120, 10, 100, 80]),
    text('文本f福', '#f00', [120, 200, 100, 20]),
    picture('coffee.lemon.front', 25, [100, 100, 50, 50]),
    picture('peach.mint.front', 25, [100, 200, 50, 50]),
    text('文本f福', '#f00', [120, 240, 100, 20]),
    picture('gift.rose.front', 25, [0, 100, 50, 50]),
  ],
}
