import type { Id } from '#/foundation/api/records/common'

/** How a conversation was opened, and with whom it is: what all events from inside it tell. */
interface ChatVisit {
  type: string
  sort: number | null
  source: string
  is_recall: boolean | null
  app_id: Id
  chatbot_id: Id
  persona_id: Id
  persona_type: string
}

const UNKNOWN: ChatVisit = {
  type: '',
  sort: null,
  source: '',
  is_recall: null,
  app_id: '',
  chatbot_id: '',
  persona_id: '',
  persona_type: '',
}

const visits = new Map<Id, ChatVisit>()

/** The latest visits, by conversation. Nothing is known of those before the page was loaded. */
export const chatVisits = {
  set: (chatId: Id, visit: ChatVisit) => void visits.set(chatId, visit),
  get: (chatId: Id): ChatVisit => visits.get(chatId) ?? UNKNOWN,
}
