import { loadPage, records } from 'virtual:pages'
import { entryPage, windowDefaults } from '@/libs/pageRoutes'
import { switchTab } from '@/runtime/stack'
import { startRuntime } from '@/runtime/start'

const element = (id: string) => document.getElementById(id) as HTMLElement

startRuntime({
  host: element('app'),
  cover: element('cover'),
  records,
  loadPage,
  windowDefaults,
  entryPage,
  launch: query => console.log('App Launch1', query),
  goHome: () => switchTab('pages/home/index'),
})
