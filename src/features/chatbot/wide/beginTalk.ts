/*
 * Gets the user's conversation with a character, puts it into the chat store and notes how the
 * visit came about. Calls for the same character share one request while it runs, and a failed one
 * can be tried again afterwards.
 */
import { chatbotApi } from '#/foundation/api/chatbotApi'
import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import type { Id } from '#/foundation/api/records/common'
import { watchUser } from '#/foundation/state/currentUser'
import { kindOfChat } from '../lists/kindOfChat'
import { chatVisits } from '../store/chatVisits'
import { useChatStore } from '../store/useChatStore'

const beginning = new Map<Id, Promise<Id | undefined>>()

async function begin(character: ChatbotCharacter): Promise<Id | undefined> {
  const { id: chatbotId, type, name, avatar, background, introduction: content, personaId } = character
  // Taken before the request, so an answer that arrives after a change of account is dropped and
  // never reaches the next user's store.
  const isSameUser = watchUser()
  const body = { type, chatbotId, name, avatar, content, background }
  const reply = await chatbotApi.createChatbotSession(body).catch(() => undefined)
  if (reply?.code !== 0 || !isSameUser()) return undefined
  const { id } = reply.data
  // Before the id is returned: callers look the chat up by it right away.
  useChatStore.getState().takeIn(reply.data)
  chatVisits.set(id, {
    type: kindOfChat(character),
    sort: null,
    source: 'landing_page',
    is_recall: false,
    app_id: '',
    chatbot_id: chatbotId,
    persona_id: personaId,
    persona_type: character.personaType,
  })
  return id
}

/** Answers the user's conversation with a character, a new one if there is none; nothing if it can't be had now. */
export function beginTalk(character: ChatbotCharacter): Promise<Id | undefined> {
  // The entry is removed only after the promise settles, which is later than the set below, so no
  // finished request stays behind.
  const running =
    beginning.get(character.id) ?? begin(character).finally(() => beginning.delete(character.id))
  beginning.set(character.id, running)
  return running
}
