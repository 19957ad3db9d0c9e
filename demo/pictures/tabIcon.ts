/** Icons of the tab bar and of designed title bars. In the tab bar the one of the open page is filled. */
const icons = {
  home: 'M3.5 10.6 12 3.5l8.5 7.1v8.6c0 .7-.6 1.3-1.3 1.3h-4.4v-6.2H9.2v6.2H4.8c-.7 0-1.3-.6-1.3-1.3z',
  classify:
    'M5 3.5h4c.8 0 1.5.7 1.5 1.5v4c0 .8-.7 1.5-1.5 1.5H5c-.8 0-1.5-.7-1.5-1.5V5c0-.8.7-1.5 1.5-1.5zM17 3.5a3.5 3.5 0 1 1 0 7 3.5 3.5 0 0 1 0-7zM5 13.5h4c.8 0 1.5.7 1.5 1.5v4c0 .8-.7 1.5-1.5 1.5H5c-.8 0-1.5-.7-1.5-1.5v-4c0-.8.7-1.5 1.5-1.5zM15 13.5h4c.8 0 1.5.7 1.5 1.5v4c0 .8-.7 1.5-1.5 1.5h-4c-.8 0-1.5-.7-1.5-1.5v-4c0-.8.7-1.5 1.5-1.5z',
  cart: 'M2.5 4h2.3l.6 3h15.1l-1.9 8.2H7L5.4 7M9 18.3a1.2 1.2 0 1 1 0 2.4 1.2 1.2 0 0 1 0-2.4zM16.8 18.3a1.2 1.2 0 1 1 0 2.4 1.2 1.2 0 0 1 0-2.4z',
  mine: 'M12 3.5a4.2 4.2 0 1 1 0 8.4 4.2 4.2 0 0 1 0-8.4zM4 20.5c.3-3.6 3.6-6 8-6s7.7 2.4 8 6z',
  search: 'M10.7 4a6.7 6.7 0 1 1 0 13.4 6.7 6.7 0 0 1 0-13.4zM15.6 15.6l4.6 4.6',
  service:
    'M4.5 13.2v-1.4a7.5 7.5 0 0 1 15 0v1.4M4.5 12.8h1.6c.6 0 1 .4 1 1v3.4c0 .6-.4 1-1 1h-.4c-.7 0-1.2-.5-1.2-1.2zM19.5 12.8h-1.6c-.6 0-1 .4-1 1v3.4c0 .6.4 1 1 1h.4c.7 0 1.2-.5 1.2-1.2zM18.6 18.2c-.4 1.5-2 2.3-4.8 2.3',
}

export type TabIcon = keyof typeof icons

export const tabIcon = (name: TabIcon, open = false) => `/media/tab/${name}${open ? '-in' : ''}.svg`
export const titleIcon = (name: TabIcon) => `/media/tab/${name}-dark.svg`

const colours: Record<string, string> = { '': '#6b717b', '-in': '#e5493a', '-dark': '#333333' }

export function drawTabIcon(file: string): string | undefined {
  const [, name = '', look = ''] = /^([a-z]+)(-in|-dark)?\.svg$/.exec(file) ?? []
  if (!Object.hasOwn(icons, name)) return

  const colour = colours[look]
  const open = look === '-in'
  return `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 24 24"><path d="${icons[name as TabIcon]}" fill="${open ? colour : 'none'}" stroke="${colour}" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round"/></svg>`
}
