/*
 * Tells the phone frame how to show three popups of the feed. Each view's import runs only when
 * its load is called, and then picks the component out of the module by name.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

export const feedPhoneViews: PhoneViews = {
  [PopupId.TopicDetail]: {
    load: () => import('./topics/TopicDetail').then(m => m.TopicDetail),
    container: 'fullPage',
    covers: true,
    statusBar: 'light',
  },
  [PopupId.TopicApp]: {
    load: () => import('./topics/TopicApp').then(m => m.TopicApp),
    container: 'fullPage',
    covers: true,
    statusBar: 'dark',
  },
  [PopupId.RecommendAppPopup]: {
    load: () => import('./discover/RecommendedAppsPopup').then(m => m.RecommendedAppsPopup),
    container: 'mask',
    options: { center: true },
  },
}
