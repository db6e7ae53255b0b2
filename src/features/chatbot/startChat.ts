import { trackRecorder } from '#/analytics/context/trackRecorder'
import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import type { Id } from '#/foundation/api/records/common'
import { kindOfChat } from './lists/kindOfChat'
import { openChatbotConversation } from './openChatbotConversation'

/** Opens the conversation with a character, a new one if there is none. */
export function startChat(
  character: ChatbotCharacter,
  source: string,
  beforeOpen?: (chatId: Id) => void,
): Promise<void> {
  const { id, type, name, avatar, background, introduction, personaId, personaType } = character
  return openChatbotConversation(
    {
      type: kindOfChat(character),
      source,
      isRecall: false,
      chatbotId: id,
      personaId,
      personaType,
      ...trackRecorder.getChatbotVisitIndex(id, 'more'),
    },
    { type, chatbotId: id, name, avatar, content: introduction, background },
    undefined,
    beforeOpen,
  )
}
