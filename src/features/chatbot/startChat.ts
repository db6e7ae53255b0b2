import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import type { Id } from '#/foundation/api/records/common'
import { kindOfChat } from './lists/kindOfChat'
import { type ChatOpener, openChatbotConversation } from './openChatbotConversation'
import { useChatStore } from './store/useChatStore'

/** Opens the conversation with a character, a new one if there is none. */
export function startChat(
  character: ChatbotCharacter,
  source: string,
  { beforeOpen, opener }: { beforeOpen?: (chatId: Id) => void; opener?: ChatOpener } = {},
): Promise<void> {
  const { id, type, name, avatar, background, introduction, personaId, personaType } = character
  // Who stands in no list that was loaded has no place there.
  const place = useChatStore.getState().characters.items.findIndex(each => each.id === id)
  return openChatbotConversation(
    {
      type: kindOfChat(character),
      source,
      isRecall: false,
      chatbotId: id,
      personaId,
      personaType,
      sort: place < 0 ? -1 : place + 1,
    },
    { type, chatbotId: id, name, avatar, content: introduction, background },
    undefined,
    beforeOpen,
    opener,
  )
}
