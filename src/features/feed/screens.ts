import type { AppCardData } from '#/domain/apps/model/appCards'
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.TopicDetail]: { topicId: Id }
    [PopupId.TopicApp]: { topicId: Id }
    /** "Not for me", beside the finger that rests on a card. */
    [PopupId.NFBPopup]: { left: number; top: number; data: AppCardData }
  }
}

/** Still to come. */
export const feedScreens: ScreenRows = {
  [PopupId.TopicDetail]: {
    path: '/tag/:topicId',
    covers: true,
    statusBar: 'dark',
    tracked: { exposure: 'topicDetail', page: 'topic_detail', list: 'topic_list', post: 'topic_detail' },
    links: { topicDetail: ({ id }) => ({ topicId: id }) },
  },
  [PopupId.TopicApp]: {
    path: '/tag-app/:topicId',
    tracked: { appClick: 'topic_detail', create: 'topic_list' },
  },
  [PopupId.NFBPopup]: {},
}
