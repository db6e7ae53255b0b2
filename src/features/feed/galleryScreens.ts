import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { AppGalleryProps } from './galleries/AppGallery'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.AiVideoFeedPopup]: object
    [PopupId.AppGalleryFeedPopup]: AppGalleryProps
  }
}

/** The feeds behind the studio's galleries. */
export const galleryScreens: ScreenRows = {
  [PopupId.AiVideoFeedPopup]: {
    load: () => import('./galleries/AiVideoFeed').then(m => m.AiVideoFeed),
    container: 'fullPage',
    path: '/aivideo',
    covers: true,
    statusBar: 'dark',
    tracked: { page: 'ai_video_popup' },
  },
  [PopupId.AppGalleryFeedPopup]: {
    load: () => import('./galleries/AppGallery').then(m => m.AppGallery),
    container: 'fullPage',
    path: '/appgallery/:appGalleryId',
    covers: true,
    statusBar: 'dark',
    tracked: { exposure: 'appGallery' },
  },
}
