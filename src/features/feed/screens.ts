import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { TopicAppProps } from './topics/TopicApp'
import type { TopicDetailProps } from './topics/TopicDetail'

type HomeTab = 'app' | 'collection' | 'post'
type RankingKind = 'apps' | 'builders'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.TopicDetail]: TopicDetailProps
    [PopupId.TopicApp]: TopicAppProps
    [PopupId.RecommendAppPopup]: object
    [PopupId.HomePage]: { tab?: HomeTab; sortType?: string; labelId?: Id }
    /** Apps that belong together. */
    [PopupId.CollectionPage]: { collectionId: Id }
    [PopupId.RankingPage]: { kind?: RankingKind; dateType?: 'day' | 'week' | 'all' }
    [PopupId.BecomeBuilderPage]: object
  }
}

export const feedScreens: ScreenRows = {
  [PopupId.HomePage]: {
    path: '/',
    address: ({ tab = 'app' }) => (tab === 'app' ? '/' : `/${tab}`),
    query: ['sortType', 'labelId'],
    isWideOnly: true,
  },
  [PopupId.CollectionPage]: { path: '/special-collection/:collectionId', isWideOnly: true },
  [PopupId.RankingPage]: { path: '/ranking/:kind', query: ['dateType'], isWideOnly: true },
  [PopupId.BecomeBuilderPage]: { path: '/become-builder', isWideOnly: true },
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
