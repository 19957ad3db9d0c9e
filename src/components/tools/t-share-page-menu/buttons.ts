import { $vFN } from '@/libs/facade'
import type { ChannelType } from '@/libs/tools/global/get'
import { showToast } from '@/runtime/notices'

export interface ShareButton {
  name: string
  icon: string
  /** Where it is offered; everywhere when absent. */
  channels?: ChannelType[]
  tap(): unknown
}

/** Inside WeChat a page is shared by WeChat's own menu. */
const tellMenu = () => showToast({ title: '点击屏幕右上角进行分享' })

export const weixinButtons: ShareButton[] = [
  { name: '分享好友', icon: 'icon-weixin', channels: ['JSAPI'], tap: tellMenu },
  { name: '分享朋友圈', icon: 'icon-weixin-time-line', channels: ['JSAPI'], tap: tellMenu },
]

/** Links between pages begin with "/": outside the app they need the address of the mall before them. */
export const toWebAddress = (link: string) =>
  link.startsWith('/') ? $vFN.Tools.getLocationOrigin() + link.slice(1) : link

export const copyButton = (getLink: () => string | Promise<string>): ShareButton => ({
  name: '复制链接',
  icon: 'icon-link',
  channels: ['JSAPI', 'H5'],
  async tap() {
    const address = toWebAddress(await getLink())
    await $vFN.Tools.setClipboardData(address).catch(() => showToast({ title: '复制失败' }))
  },
})
