import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import type { ChatMessage } from './ChatMessage'

/** What a character says before there is a talk with it. */
export const sayFirst = ({ id }: ChatbotCharacter, content: string): ChatMessage => ({
  id,
  conversationId: '',
  role: 'model',
  contentType: 'text',
  content,
  state: 'SUCCESS',
  readState: 1,
  createTime: 0,
})
