import type { InjectionKey } from 'vue'

/** A piece of a page as a template tells it. Its texts may hold placeholders: "{% name %}". */
export interface TemplateNode {
  /** A block or a picture; any other draws nothing. */
  tag?: 'view' | 'div' | 'image' | (string & {})
  text?: string
  attr?: { src?: string }
  /** `padding` in px. */
  style?: { padding?: number; background?: string }
  /** Which of the page's own steps a tap takes. */
  click?: string
  nodes?: TemplateNode[]
}

/** The page that shows the nodes: what their placeholders stand for, and what a tap may do. */
export interface TemplateHost {
  domData: Record<string, unknown>
  steps: Record<string, (argument: string) => unknown>
}
export const templateHost: InjectionKey<TemplateHost> = Symbol('page that shows template nodes')

/** Lays the values in. A name without a value leaves nothing behind. */
export function filled(text = '', domData: TemplateHost['domData'] = {}) {
  const [start, ...pieces] = text.split('{% ')
  const rest = pieces.map(piece => {
    const [name = '', ...after] = piece.split(' %}')
    return (Object.hasOwn(domData, name) ? (domData[name] ?? '') : '') + after.join('')
  })
  return start + rest.join('')
}
