/*
 * Adds the parameter types of the viewer popups to the shared `ScreenParams` by declaration
 * merging; it holds types only and does nothing at runtime.
 */
import { PopupId } from '#/foundation/popupIds'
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
