/*
 * Maps popup ids to the views of the phone layout, each with its container and display options. A
 * view's module is imported only when its `load` is called, which keeps it out of the code loaded
 * at the start.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

export const generationPhoneViews: PhoneViews = {
  [PopupId.AppResult]: {
    // `then` picks the named export, so renaming a component means changing its row too.
    load: () => import('./wait/AppResult').then(m => m.AppResult),
    container: 'fullPage',
    statusBar: 'light',
  },
  [PopupId.TaskView]: {
    load: () => import('./result/TaskView').then(m => m.TaskView),
    container: 'mask',
    options: { maskStyle: { background: 'transparent' } },
    covers: true,
    statusBar: 'light',
  },
  [PopupId.TaskAction]: {
    load: () => import('./tasks/TaskAction').then(m => m.TaskAction),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.FilterCustomPopup]: {
    load: () => import('./albums/IDPhotoWishes').then(m => m.IDPhotoWishes),
    container: 'mask',
    options: { disableMaskClose: true, maskStyle: { background: 'transparent' } },
  },
  [PopupId.VideoResolutionPopup]: {
    load: () => import('./result/VideoResolutionSheet').then(m => m.VideoResolutionSheet),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false, maskStyle: { background: 'transparent' } },
  },
}
