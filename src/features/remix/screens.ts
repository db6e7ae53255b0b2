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
    [PopupId.CreatorNotice]: object
    [PopupId.CreatorCenter]: object
    [PopupId.CreatorActivity]: object
  }
}

/** Still to come. */
export const remixScreens: ScreenRows = {
  [PopupId.RemixPopup]: { path: '/remix/:appBuildId', tracked: { page: 'remix' } },
  [PopupId.RemixFilterPermissionPopup]: {},
  [PopupId.CreatorNotice]: { path: '/creatorNotice' },
  [PopupId.CreatorCenter]: { path: '/creatorCenter', tracked: { page: 'creator_center' } },
  [PopupId.CreatorActivity]: { path: '/creatorActivity' },
}
