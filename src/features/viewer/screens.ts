import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { GestureGuideType } from '#/ui-kit/media/GestureGuidancePopup'
import type { ImageViewerProps } from '#/ui-kit/media/ImageViewer'
import type { VideoViewerProps } from '#/ui-kit/media/VideoViewer'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.ImageViewer]: ImageViewerProps
    [PopupId.VideoViewer]: VideoViewerProps
    [PopupId.GestureGuidancePopup]: { type?: GestureGuideType }
  }
}

const CLEAR_MASK = { background: 'transparent' }

export const viewerScreens: ScreenRows = {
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
