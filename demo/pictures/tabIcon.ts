/** The tab bar's four icons: lines at rest, filled for the page that is open. */
const icons = {
  home: 'M3.5 10.6 12 3.5l8.5 7.1v8.6c0 .7-.6 1.3-1.3 1.3h-4.4v-6.2H9.2v6.2H4.8c-.7 0-1.3-.6-1.3-1.3z',
  classify:
    'M5 3.5h4c.8 0 1.5.7 1.5 1.5v4c0 .8-.7 1.5-1.5 1.5H5c-.8 0-1.5-.7-1.5-1.5V5c0-.8.7-1.5 1.5-1.5zM17 3.5a3.5 3.5 0 1 1 0 7 3.5 3.5 0 0 1 0-7zM5 13.5h4c.8 0 1.5.7 1.5 1.5v4c0 .8-.7 1.5-1.5 1.5H5c-.8 0-1.5-.7-1.5-1.5v-4c0-.8.7-1.5 1.5-1.5zM15 13.5h4c.8 0 1.5.7 1.5 1.5v4c0 .8-.7 1.5-1.5 1.5h-4c-.8 0-1.5-.7-1.5-1.5v-4c0-.8.7-1.5 1.5-1.5z',
  cart: 'M2.5 4h2.3l.6 3h15.1l-1.9 8.2H7L5.4 7M9 18.3a1.2 1.2 0 1 1 0 2.4 1.2 1.2 0 0 1 0-2.4zM16.8 18.3a1.2 1.2 0 1 1 0 2.4 1.2 1.2 0 0 1 0-2.4z',
  mine: 'M12 3.5a4.2 4.2 0 1 1 0 8.4 4.2 4.2 0 0 1 0-8.4zM4 20.5c.3-3.6 3.6-6 8-6s7.7 2.4 8 6z',
}

export type TabIcon = keyof typeof icons

export const tabIcon = (name: TabIcon, open = false) => `/media/tab/${name}${open ? '-in' : ''}.svg`

export function drawTabIcon(file: string, colours = { rest: '#8a8f99', open: '#e5493a' }): string | undefined {
  const [, name = '', open] = /^([a-z]+)(-in)?\.svg$/.exec(file) ?? []
  if (!Object.hasOwn(icons, name)) return

  const colour = open ? colours.open : colours.rest
  return `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 24 24"><path d="${icons[name as TabIcon]}" fill="${open ? colour : 'none'}" stroke="${colour}" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round"/></svg>`
}
