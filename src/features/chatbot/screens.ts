/*
 * Ties three popup ids to the params their screens take, by adding them to the shared ScreenParams
 * type, and gives two of them a route pattern; ChatbotCollection gets typed params but no path
 * here.
 */
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { ChatPageProps } from './conversation/ChatPage'
import type { PhotoCollectionsProps } from './photos/PhotoCollections'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.ChatbotDetailPopup]: ChatPageProps
    [PopupId.ChatbotCollection]: PhotoCollectionsProps
    /** Everybody one can talk to, or the one with this name. */
    [PopupId.CharactersPage]: { characterName?: string }
  }
}

export const chatbotScreens: ScreenRows = {
  [PopupId.CharactersPage]: { path: '/characters/:characterName?' },
  [PopupId.ChatbotDetailPopup]: {
    path: '/chat-message/:conversationId',
  },
}
