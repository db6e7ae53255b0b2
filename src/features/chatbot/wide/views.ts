/*
 * Tells the wide layout how to load the two chat pages; their code is imported on demand, the
 * crumbs as a default export and the pages by name.
 */
import { PopupId } from '#/foundation/popupIds'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import type { WideViews } from '#/wide-kit/WideViews'

export const chatbotWideViews: WideViews = {
  [PopupId.CharactersPage]: {
    load: () => import('./CharactersPage').then(m => m.CharactersPage),
    as: 'page',
    BarStart: createLazyComponent(() => import('./CharacterCrumbs')),
  },
  [PopupId.ChatbotDetailPopup]: {
    load: () => import('./KnownTalkPage').then(m => m.KnownTalkPage),
    as: 'page',
  },
}
