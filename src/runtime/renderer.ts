import { type App, type Component, createRenderer, nodeOps, patchProp } from 'vue'
import { keepFocus, makeReachable, passFocusOn } from './focus'
import { rpxStyle, rpxToRem } from './rpx'

function styleOf(element: Element, value: unknown) {
  const style = rpxStyle(value) as { fontSize?: string } | null
  const hasOwnSize = style?.fontSize && element.matches('input, textarea')
  return hasOwnSize ? { ...style, fontSize: `max(${style.fontSize}, var(--least-field-text))` } : style
}

/** Vue's own renderer, which also understands sizes in rpx wherever a style is set, and the class "pressable". */
const renderer = createRenderer<Node, Element>({
  ...nodeOps,
  patchProp(element, name, before, value, ...rest) {
    patchProp(element, name, before, name === 'style' ? styleOf(element, value) : value, ...rest)
    if (name === 'class') makeReachable(element, value)
    if (name === 'disabled') keepFocus(element, Boolean(value))
  },
  remove(node) {
    if (node instanceof Element) passFocusOn(node)
    nodeOps.remove(node)
  },
  // A run of static elements reaches the page as HTML text.
  insertStaticContent: (html, ...rest) =>
    // biome-ignore lint/style/noNonNullAssertion: Vue's own record has it
    nodeOps.insertStaticContent!(html.replace(/ style="[^"]*"/g, rpxToRem), ...rest),
})

export const createApp = (root: Component): App<Element> => renderer.createApp(root)
