import type { ChatbotCharacter } from '#/foundation/api/records/chats'

const MADE_BY_USERS = 1

/** How events tell the characters that people made from ours. */
export const kindOfChat = ({ type }: ChatbotCharacter): string => (type === MADE_BY_USERS ? 'ugc' : 'pgc')
