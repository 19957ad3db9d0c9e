import { getUuid } from '@/libs/utils'
import type { posterTemplate, posterView, posterViewConfig } from '@/types/poster'
import type { rechargeConfig } from '@/types/storedValue'
import { bySize } from './rules'

type Words = Partial<Pick<posterViewConfig, 'width' | 'fontSize' | 'lineHeight' | 'textAlign'>> & { shift?: number }

interface Grid {
  width: number
  height: number
  /** From one cell to the next. */
  across: number
  down: number
  fontSize: number
  emptySize: number
  /** Where a rule says both what is paid and what is given: side by side, or one below the other. */
  paid: Words
  given: Words
}

/** By the view that stands for the grid in the template. */
const grids: Record<'rechargeRuleShare' | 'rechargeRuleLaunch', Grid> = {
  rechargeRuleShare: {
    ...{ width: 220, height: 52, across: 240, down: 72, fontSize: 20, emptySize: 20 },
    paid: { width: 110, textAlign: 'right' },
    given: { width: 110, textAlign: 'left', shift: 115 },
  },
  rechargeRuleLaunch: {
    ...{ width: 110, height: 50, across: 130, down: 65, fontSize: 16, emptySize: 12 },
    paid: { fontSize: 12, lineHeight: 30 },
    given: { lineHeight: 68 },
  },
}

/** Lays the six smallest rules over a poster. The template says where, and in which colours. */
export function layRules(
  template: posterTemplate,
  name: keyof typeof grids,
  rules: readonly rechargeConfig[],
): posterTemplate {
  const settings = template.view?.filter(view => view.name === name).pop()?.config
  if (!settings) return template
  const grid = grids[name]
  const smallest = bySize(rules)
  const cells = Array.from({ length: 6 }, (_, place) => drawCell(settings, grid, place, smallest[place]))
  return { ...template, view: [...cells.flat(), ...(template.view ?? [])] }
}

/** The views of one cell, the upper ones first. */
function drawCell(settings: posterViewConfig, grid: Grid, place: number, rule?: rechargeConfig): posterView[] {
  const x = Number(settings.x) + (place % 2) * grid.across
  const y = Number(settings.y) + Math.floor(place / 2) * grid.down
  const view = (own: Partial<posterViewConfig>, { shift = 0, ...words }: Words = {}): posterView => ({
    id: getUuid(),
    name: '',
    config: {
      applyType: 'text',
      x: x + shift,
      y,
      width: grid.width,
      height: grid.height,
      borderRadius: settings.boxBorderRadius as number,
      padding: [0, 0, 0, 0],
      fontSize: grid.fontSize,
      lineHeight: grid.height,
      textAlign: 'center',
      maxRow: 1,
      ...words,
      ...own,
    },
  })
  const colour = (field: string) => settings[field] as string

  if (!rule) {
    const seat = { color: colour('colorSeat'), backgroundColor: colour('backgroundColorSeat') }
    return [view({ ...seat, text: colour('textSeat'), fontSize: grid.emptySize })]
  }
  const color = colour('colorRecharge')
  const clear = 'rgba(0,0,0,0)'
  const gift = Number(rule.giveAmount)
  const paid = view(
    { color, backgroundColor: clear, text: `充${Number(rule.rechargeAmount)}元` },
    gift ? grid.paid : undefined,
  )
  const given = view({ color: colour('colorGive'), backgroundColor: clear, text: `送${gift}元` }, grid.given)
  const box = view({ color, backgroundColor: colour('backgroundColorRecharge'), text: '' })
  return gift ? [paid, given, box] : [paid, box]
}
