import type { ComponentType } from 'react'
import { platform } from '#/foundation/platform/platform'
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
