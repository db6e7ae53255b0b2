import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { PhotoCollectionsProps } from './photos/PhotoCollections'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.ChatbotDetailPopup]: { conversationId: Id }
    [PopupId.ChatbotCollection]: PhotoCollectionsProps
  }
}

export const chatbotScreens: ScreenRows = {
  [PopupId.ChatbotDetailPopup]: {
    path: '/chat-message/:conversationId',
  },
}
