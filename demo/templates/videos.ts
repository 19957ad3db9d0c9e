import type { templateContext } from '@/types/design'
import { boxes, styled } from './box'
import { contentFeed } from './boxes'

/** The mall's short videos. */
export const videos: templateContext = {
  page: boxes([['PageBase', { bgColor: '#f7f4f1', pageScrollThreshold: 100 }]]),
  title: boxes([
    [
      'PNavBarBox',
      {
        defaultConfig: {
          name: 'NTitleSystem',
          id: 'videos-title',
          config: { join: {}, config: styled('content_default', { title: '短视频' }, {}) },
        },
      },
    ],
  ]),
  view: boxes([contentFeed('VShortVideoBottom')]),
}
