import type { ChatbotMessage } from '#/foundation/api/records/chats'
import type { Id, Ms } from '#/foundation/api/records/common'

/** A message as this client shows it. */
export interface ChatMessage extends ChatbotMessage {
  /** The id under which it was first shown. It stays when the server gives it another. */
  firstId?: Id
  /** By this device's clock, when it was written or received while the page was open. */
  arrivedAt?: Ms
}

/** What the server hears when a character is asked to say more. Nobody sees it. */
export const GO_ON = 'go on'
const UNSENT = 'temp_'

export const createUnsentId = (): Id => `${UNSENT}${crypto.randomUUID()}`

/** The server has not said that it knows this message. */
export const isUnsent = ({ id }: ChatMessage): boolean => id.startsWith(UNSENT)

/** Whether a reply is on its way: until it is there, or is lost, nothing new can be said. */
export function isReplyAwaited(messages: ChatMessage[]): boolean {
  return messages.some(({ role, state }) => role !== 'system' && (state === 'SENDING' || state === 'WAITING'))
}
