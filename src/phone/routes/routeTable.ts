import type { ComponentType } from 'react'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { NotFoundPage } from '#/ui-kit/feedback/NotFoundPage'

type LoadView = () => Promise<ComponentType<never>>

/** Shows the tab pages. They write their own address once they are open. */
export const MAIN_TAB_PATHS = [
  'post',
  'tag',
  'follow',
  'like',
  'user',
  'remix',
  'isInternal',
  'home',
  'studio',
  'chat-message',
  'app',
  'task',
]

/** Addresses that show a screen of the popup stack as a page; it reads its parameters from the path. */
export const SCREEN_PATHS: Record<string, PopupId> = {
  faceswap: PopupId.FaceSwapFeedPopup,
  aivideo: PopupId.AiVideoFeedPopup,
  'remix/:appBuildId': PopupId.RemixPopup,
  'post/:postId': PopupId.PostDetail,
  'tag/:tagId': PopupId.TopicDetail,
  'tag-app/:tagId': PopupId.TopicApp,
  'user/:userId/*': PopupId.PersonalPopup,
  ':pubId': PopupId.AppDetailPage,
  search: PopupId.SearchWrapper,
  message: PopupId.MessageList,
  'follow/:userId/*': PopupId.FollowPopup,
  'faceswap/:faceswapId': PopupId.FaceSwapDetailPopup,
  'appgallery/:appGalleryId': PopupId.AppGalleryFeedPopup,
  'videogallery/:videoGalleryId': PopupId.VideoGalleryFeedPopup,
  emoji: PopupId.AIEmoji,
  idPhoto: PopupId.IDPhoto,
  dressUp: PopupId.DressUp,
  creatorNotice: PopupId.CreatorNotice,
  creatorCenter: PopupId.CreatorCenter,
  creatorActivity: PopupId.CreatorActivity,
  ...(platform.isInApp && { purchase: PopupId.AppPurchasePageSVIP }),
}

const notBuilt: LoadView = () => import('../NotBuiltPage').then(m => m.NotBuiltPage)

/** Addresses of pages that are no popups. */
export const PAGE_PATHS: Record<string, LoadView> = {
  error: () => Promise.resolve(NotFoundPage),
  'i/:imageId': () =>
    import('#/features/app-detail/page/MobileImageDetailPage').then(m => m.MobileImageDetailPage),
  'ai-image-generator-api': notBuilt,
  characters: notBuilt,
  'characters/:characterName': notBuilt,
  ...(!platform.isInApp && { purchase: notBuilt }),
}

export const BLOG_PAGE: LoadView = notBuilt
