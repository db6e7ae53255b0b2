import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.ChatbotDetailPopup]: { conversationId: Id }
  }
}

export const chatbotScreens: ScreenRows = {
  [PopupId.ChatbotDetailPopup]: {
    load: () => import('./conversation/ChatPage').then(m => m.ChatPage),
    container: 'fullPage',
    path: '/chat-message/:conversationId',
    statusBar: 'light',
    covers: true,
  },
}
