import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { TopicAppProps } from './topics/TopicApp'
import type { TopicDetailProps } from './topics/TopicDetail'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.TopicDetail]: TopicDetailProps
    [PopupId.TopicApp]: TopicAppProps
    [PopupId.RecommendAppPopup]: object
  }
}

export const feedScreens: ScreenRows = {
  [PopupId.TopicDetail]: {
    load: () => import('./topics/TopicDetail').then(m => m.TopicDetail),
    container: 'fullPage',
    path: '/tag/:topicId',
    covers: true,
    statusBar: 'light',
    tracked: { exposure: 'topicDetail', page: 'topic_detail', list: 'topic_list', post: 'topic_detail' },
    links: { topicDetail: ({ id }) => ({ topicId: id }) },
  },
  [PopupId.TopicApp]: {
    load: () => import('./topics/TopicApp').then(m => m.TopicApp),
    container: 'fullPage',
    covers: true,
    statusBar: 'dark',
    path: '/tag-app/:topicId',
    tracked: { appClick: 'topic_detail', create: 'topic_list' },
  },
  [PopupId.RecommendAppPopup]: {
    load: () => import('./discover/RecommendedAppsPopup').then(m => m.RecommendedAppsPopup),
    container: 'mask',
    options: { center: true },
  },
}
