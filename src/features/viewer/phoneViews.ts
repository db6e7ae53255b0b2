/*
 * Maps the viewer popups to their components, containers and options for the phone layout. Each
 * component is imported only when its `load` is called, which keeps its code out of the first
 * download.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/**
 * Shared by the image and video viewers, whose masks have no tint of their own.
 */
const CLEAR_MASK = { background: 'transparent' }

export const viewerPhoneViews: PhoneViews = {
  [PopupId.ImageViewer]: {
    load: () => import('#/ui-kit/media/ImageViewer').then(m => m.ImageViewer),
    container: 'mask',
    options: { maskStyle: CLEAR_MASK },
    statusBar: 'light',
  },
  [PopupId.VideoViewer]: {
    load: () => import('#/ui-kit/media/VideoViewer').then(m => m.VideoViewer),
    container: 'mask',
    options: { maskStyle: CLEAR_MASK },
  },
  [PopupId.GestureGuidancePopup]: {
    load: () => import('#/ui-kit/media/GestureGuidancePopup').then(m => m.GestureGuidancePopup),
    container: 'mask',
    options: { center: true },
  },
}
