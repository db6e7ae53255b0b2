/*
 * Gives the two gallery popups their paths and tracking entries, and adds the types of their
 * params to the shared ScreenParams interface.
 */
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { AppGalleryProps } from './galleries/AppGallery'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.AiVideoFeedPopup]: object
    /**
     * The path below names its segment after the appGalleryId field.
     */
    [PopupId.AppGalleryFeedPopup]: AppGalleryProps
  }
}

/** The feeds behind the studio's galleries. */
export const galleryScreens: ScreenRows = {
  [PopupId.AiVideoFeedPopup]: {
    path: '/aivideo',
    tracked: { page: 'ai_video_popup' },
  },
  [PopupId.AppGalleryFeedPopup]: {
    path: '/appgallery/:appGalleryId',
    tracked: { exposure: 'appGallery' },
  },
}
