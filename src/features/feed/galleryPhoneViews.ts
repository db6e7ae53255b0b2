/*
 * Ties the two gallery popups to full-page views whose code is fetched by a dynamic import when
 * load is called.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/** The feeds behind the studio's galleries. */
export const galleryPhoneViews: PhoneViews = {
  [PopupId.AiVideoFeedPopup]: {
    // The import yields the whole module, so the component is picked out by name.
    load: () => import('./galleries/AiVideoFeed').then(m => m.AiVideoFeed),
    container: 'fullPage',
    covers: true,
    statusBar: 'dark',
  },
  [PopupId.AppGalleryFeedPopup]: {
    load: () => import('./galleries/AppGallery').then(m => m.AppGallery),
    container: 'fullPage',
    covers: true,
    statusBar: 'dark',
  },
}
