/*
 * Ties the popup ids of the chatbot feature to their components and containers; each component is
 * imported only when its load function is called, which keeps its code out of the initial bundle.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

export const chatbotPhoneViews: PhoneViews = {
  [PopupId.CharactersPage]: {
    load: () => import('./landing/CharactersPage').then(m => m.CharactersPage),
    container: 'fullPage',
  },
  [PopupId.ChatbotDetailPopup]: {
    load: () => import('./conversation/ChatPage').then(m => m.ChatPage),
    container: 'zoomPage',
    statusBar: 'light',
    covers: true,
  },
  [PopupId.ChatbotCollection]: {
    load: () => import('./photos/PhotoCollections').then(m => m.PhotoCollections),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
}
