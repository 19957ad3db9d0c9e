import { expect, it } from 'vitest'

const drawings = import.meta.glob('./icons/*.svg')
const sources = import.meta.glob<string>('/src/**/*.vue', { eager: true, query: '?raw', import: 'default' })

it('has a drawing for every icon that a template names', () => {
  const missing = Object.entries(sources).flatMap(([file, text]) =>
    [...text.matchAll(/iconfont (icon-[\w-]+)/g)]
      .filter(([, name]) => !(`./icons/${name}.svg` in drawings))
      .map(([, name]) => `${name} in ${file}`),
  )
  expect(missing).toEqual([])
})
