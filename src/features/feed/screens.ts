import type { AppCollection } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { TopicAppProps } from './topics/TopicApp'
import type { TopicDetailProps } from './topics/TopicDetail'

/** The walls of the wide home page. */
export type HomeTab = 'app' | 'collection' | 'post'

export interface HomePageProps {
  tab?: HomeTab
  /** By its name in addresses. */
  sortType?: string
  labelId?: Id
  /** "input": each post beside what it was made from. */
  mode?: string
  /** What a link from elsewhere wants to be shown: "app" the wall of apps, "build" the ways to an app of one's own. */
  scrollTo?: string
  open?: string
}

export interface CollectionPageProps {
  collectionId: Id
  /** What is known already: its name, and the apps that it begins with. */
  preloadData?: AppCollection
}

export interface RankingPageProps {
  kind?: 'apps' | 'builders'
  dateType?: 'day' | 'week' | 'all'
  /** Somebody has switched from another ranking. */
  isSwitched?: boolean
}

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.TopicDetail]: TopicDetailProps
    [PopupId.TopicApp]: TopicAppProps
    [PopupId.RecommendAppPopup]: object
    [PopupId.HomePage]: HomePageProps
    /** Apps that belong together. */
    [PopupId.CollectionPage]: CollectionPageProps
    [PopupId.RankingPage]: RankingPageProps
    [PopupId.BecomeBuilderPage]: object
  }
}

export const feedScreens: ScreenRows = {
  [PopupId.HomePage]: {
    path: '/',
    address: ({ tab = 'app' }) => (tab === 'app' ? '/' : `/${tab}`),
    query: ['sortType', 'labelId', 'mode', 'scrollTo', 'open'],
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
