import type { ApplicationDetail, Publication } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.RemixPopup]: { appBuildId: Id }
    [PopupId.RemixFilterPermissionPopup]: {
      currentPermission: 'only_me' | 'anyone'
      onSelect: (choice: string) => void
    }
    [PopupId.RemixEntryPopup]: {
      /** What was copied, and the copy. */
      data: Publication
      id: Id
      forkAppData: ApplicationDetail
      userLevel: number
      filterLevel: number
      /** Where the remix began, as events name it. */
      origin: string
      coverUrl?: string
    }
    [PopupId.CreatorNotice]: object
    [PopupId.CreatorCenter]: object
    [PopupId.CreatorActivity]: object
  }
}

export const remixScreens: ScreenRows = {
  [PopupId.CreatorActivity]: {
    load: () => import('./contest/CreatorActivity').then(m => m.CreatorActivity),
    container: 'fullPage',
    path: '/creatorActivity',
  },
  // Still to come.
  [PopupId.RemixEntryPopup]: {},
  [PopupId.RemixPopup]: { path: '/remix/:appBuildId', tracked: { page: 'remix' } },
  [PopupId.RemixFilterPermissionPopup]: {},
  [PopupId.CreatorNotice]: { path: '/creatorNotice' },
  [PopupId.CreatorCenter]: { path: '/creatorCenter', tracked: { page: 'creator_center' } },
}
