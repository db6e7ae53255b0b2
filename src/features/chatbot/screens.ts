import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.ChatbotDetailPopup]: { conversationId: Id }
  }
}

/** Still to come. */
export const chatbotScreens: ScreenRows = {
  [PopupId.ChatbotDetailPopup]: {},
}
