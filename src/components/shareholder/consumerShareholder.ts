import type { SharedProgramme } from '@/components/campaign/campaign'
import { getUuid } from '@/libs/utils'
import { unknownSum } from '@/libs/utils/sumText'
import type { posterTemplate, posterView, posterViewConfig } from '@/types/poster'
import type { shareholderLevel } from '@/types/shareholder'
import { granted } from './levels'

/** Customers become shareholders of the store, and share in what it takes. */
export const consumerShareholder = (levels: readonly shareholderLevel[]): SharedProgramme => ({
  name: 'consumer-shareholder',
  title: '消费股东',
  posters: { merchant: 15, cover: 16 },
  shareTexts: () => ['快！瓜分门店流水，轻轻松松做股东~~~', '在线储值成为消费股东~'],
  posterViews: () => ({}),
  layOut: template => layLevels(template, levels),
  sharePath: '/store-mine/card/consumer-shareholder/home/index',
})

/** The four highest levels over the poster, each with its rights. The template says where, and in which colours. */
export function layLevels(template: posterTemplate, levels: readonly shareholderLevel[]): posterTemplate {
  const seat = template.view?.filter(({ name }) => name === 'consumerShareholderRights').pop()?.config
  if (!seat) return template
  const highest = [...levels].sort((a, b) => Number(b.grade) - Number(a.grade))

  const line = (id: string, text: string, down: number, own: Partial<posterViewConfig> = {}): posterView => ({
    id,
    name: '',
    config: {
      applyType: 'text',
      x: seat.x,
      y: Number(seat.y) + down,
      width: 480,
      height: 20,
      borderRadius: seat.boxBorderRadius as number,
      text,
      color: seat.colorName as string,
      backgroundColor: 'rgba(255,255,255,0)',
      padding: [0, 0, 0, 0],
      fontSize: 10,
      lineHeight: 20,
      textAlign: 'left',
      maxRow: 1,
      ...own,
    },
  })
  const lines = highest.slice(0, 4).flatMap((level, place) => {
    const id = getUuid()
    const detail = { color: seat.colorDesc as string, fontSize: 7.5 }
    return [line(id, level.name ?? '', 32 * place), line(id, rightsText(level), 32 * place + 14, detail)]
  })
  if (highest.length > 4) lines.push(line(getUuid(), '...', 123))
  return { ...template, view: [...lines, ...(template.view ?? [])] }
}

function rightsText({ rightsCondition, directRatio, indirectRatio }: shareholderLevel) {
  const { card, discount, flow } = granted(rightsCondition)
  return [
    discount !== undefined && `消费${discount}折,`,
    flow && `门店流水${flow.discount}%收益,`,
    card && `${card.every}赠次卡${card.ids.length}张,`,
    `${directRatio ?? unknownSum}%直推${indirectRatio ?? unknownSum}%间推收益！`,
  ]
    .filter(Boolean)
    .join('')
}
