import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { TopicAppProps } from './topics/TopicApp'
import type { TopicDetailProps } from './topics/TopicDetail'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.TopicDetail]: TopicDetailProps
    [PopupId.TopicApp]: TopicAppProps
    [PopupId.RecommendAppPopup]: object
    [PopupId.HomePage]: { sortType?: string; labelId?: Id }
  }
}

export const feedScreens: ScreenRows = {
  // On the phone a tab.
  [PopupId.HomePage]: { path: '/', query: ['sortType', 'labelId'] },
  [PopupId.TopicDetail]: {
    path: '/tag/:topicId',
    tracked: { exposure: 'topicDetail', page: 'topic_detail', list: 'topic_list', post: 'topic_detail' },
    links: { topicDetail: ({ id }) => ({ topicId: id }) },
  },
  [PopupId.TopicApp]: {
    path: '/tag-app/:topicId',
    tracked: { appClick: 'topic_detail', create: 'topic_list' },
  },
}
