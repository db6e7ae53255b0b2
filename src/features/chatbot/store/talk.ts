/*
 * Sends what the user says over the socket and keeps the stored message list in step with the
 * outcome. A message is put first as SENDING; its acknowledgement either merges the server's
 * record and adds a WAITING reply, or leads to FAILURE or, for a hidden message, removal. The
 * reply comes separately through receiveMessage, perhaps before the acknowledgement, so both paths
 * look for its id first. Lists run from newest to oldest, and nothing new is sent while a reply is
 * awaited. After a wait the store is read again, because messages may have changed meanwhile.
 */
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import { FunctionType, PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { tracker } from '#/analytics/tracker'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import type { SendAck } from '#/foundation/api/records/chats'
import type { ApiResponse, Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { socketClient } from '#/foundation/realtime/socketClient'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import { type ChatMessage, createUnsentId, GO_ON, isReplyAwaited } from '../model/ChatMessage'
import { loadNewest } from './chatHistory'
import { chatVisits } from './chatVisits'
import { type Chat, useChatStore } from './useChatStore'

const ANSWER_LIMIT_MS = 5000
const NO_CREDITS = 810012
const CHAT_FULL = 850102

/**
 * A refusal can stand in `code` or in `data.errorCode`, so a code of 0 alone does not mean that a
 * message was accepted.
 */
type Answer = Pick<ApiResponse<Partial<SendAck> | null>, 'code' | 'msg' | 'data'>

const findChat = (chatId: Id): Chat | undefined => useChatStore.getState().chats[chatId]
const findMessage = (chatId: Id, id: Id) => findChat(chatId)?.messages.find(message => message.id === id)

function changeMessage(chatId: Id, id: Id, part: Partial<ChatMessage>): void {
  useChatStore.getState().changeChat(chatId, ({ messages }) => ({
    messages: messages.map(message => (message.id === id ? { ...message, ...part } : message)),
  }))
}

/**
 * An entry with the same id is taken out first, so a message that is already in the list moves up
 * instead of standing there twice.
 */
function putFirst(chatId: Id, message: ChatMessage): void {
  useChatStore.getState().changeChat(chatId, ({ messages }) => ({
    messages: [message, ...messages.filter(({ id }) => id !== message.id)],
  }))
}

const sayFull = () => Toast.error(i18n.get('Chatbot_Replay_Limit_Tip'))

/** Whether something can be said now. A conversation that is full says so when it is asked to go on. */
function isFree(chat: Chat | undefined): chat is Chat {
  // An unknown conversation is not free either, so callers can use the chat after this check
  // without testing for undefined.
  return chat !== undefined && !chat.isFull && !isReplyAwaited(chat.messages)
}

function compose(chatId: Id, content: string, isVisible: boolean): ChatMessage {
  // Both ids start out equal. The server's id later replaces `id`, while `firstId` stays and
  // identifies the message across attempts.
  const id = createUnsentId()
  const now = Date.now()
  return {
    id,
    firstId: id,
    arrivedAt: now,
    conversationId: chatId,
    role: 'user',
    contentType: 'text',
    content,
    state: 'SENDING',
    readState: 0,
    createTime: now,
    visible: isVisible,
  }
}

/** Shows a text at once and sends it. Answers false, and does nothing, when it is not the user's turn. */
export function sayToCharacter(chatId: Id, text: string): boolean {
  const content = text.trim()
  if (!content || !isFree(findChat(chatId))) return false
  const message = compose(chatId, content, true)
  // Must come before anything asynchronous: the SENDING entry is what makes a second call in the
  // same moment answer false.
  putFirst(chatId, message)
  void deliver(message)
  return true
}

/** Asks the character to say more, without a word of one's own. */
export function askToGoOn(chatId: Id): void {
  const chat = findChat(chatId)
  if (chat?.isFull) sayFull()
  if (!isFree(chat)) return
  // Hidden, but in the list all the same, so it takes up the turn like a spoken message until the
  // reply has come.
  const message = compose(chatId, GO_ON, false)
  putFirst(chatId, message)
  void deliver(message)
}

/** Sends a message that has failed once more, unless it had arrived all the same. */
export async function sendAgain(message: ChatMessage): Promise<void> {
  const { conversationId: chatId, id, content } = message
  if (!isFree(findChat(chatId))) return
  // Set before the history is read, so that a second tap meanwhile finds the conversation busy.
  changeMessage(chatId, id, { state: 'SENDING' })
  const isKnown = await loadNewest(chatId)
  // The history has replaced the local entry: the message had arrived after all, and sending it
  // would be pointless.
  if (!findMessage(chatId, id)) return
  // Without the history nobody can tell whether it arrived, so it goes back to FAILURE and can be
  // tapped again.
  if (!isKnown) return changeMessage(chatId, id, { state: 'FAILURE' })
  const isNewest = findChat(chatId)?.messages[0].id === id
  const { firstId } = message
  // The newest message keeps its place and id. One that others have followed, say at index 2, is
  // composed anew with a fresh id and time to stand first, but keeps its firstId so that the
  // server still recognises it.
  const sent = isNewest
    ? { ...message, state: 'SENDING' as const }
    : { ...compose(chatId, content, true), firstId }
  if (!isNewest) {
    // Done in one change, and not with putFirst, which would look for the new id and leave the
    // failed entry standing.
    useChatStore.getState().changeChat(chatId, ({ messages }) => ({
      messages: [sent, ...messages.filter(known => known.id !== id)],
    }))
  }
  await deliver(sent)
}

async function deliver(message: ChatMessage): Promise<void> {
  const { conversationId: chatId, contentType, content, role, visible, id, firstId = id } = message
  const isGoOn = visible === false
  const isSameUser = watchUser()
  const event = isGoOn ? 'continue_chatbot_message' : 'send_chatbot_message'
  // Every attempt carries it: the server takes a message once, however often it hears of it.
  const body = { conversationId: chatId, contentType, content, role, clientId: firstId }
  // A timeout and any other failure of the socket both end as undefined, which means "unknown",
  // not "refused".
  const answer = await socketClient
    .emitWithAckTimeout<Answer | undefined>(ANSWER_LIMIT_MS, event, body)
    .catch(() => undefined)
  if (!isSameUser()) return
  if (!answer) {
    giveUp(message)
    if (isGoOn) Toast.error(i18n.get('Module_Loading_Failed_Toast'))
    // Perhaps only the answer was lost.
    void loadNewest(chatId)
    return
  }
  const { errorCode, message: stored, replyId } = answer.data ?? {}
  // A code of 0 without the stored message or the reply's id counts as refused too, since
  // takeAnswer needs both.
  const isSent = answer.code === 0 && !errorCode && stored !== undefined && replyId !== undefined
  // Reports accepted and refused messages alike; one without any answer has returned above and is
  // not reported.
  reportSent(chatId, isSent, isGoOn)
  if (isSent) {
    takeAnswer(message, stored, replyId)
    return
  }
  logger.error(LogCategory.BUSINESS_ERROR, 'A message to a character was refused', answer)
  giveUp(message)
  if (answer.code !== 0) Toast.error(errorText(answer))
  if (errorCode === CHAT_FULL) {
    // From now on isFree answers false for this conversation, so nothing more is sent in it.
    useChatStore.getState().changeChat(chatId, () => ({ isFull: true }))
    sayFull()
  }
  if (errorCode === NO_CREDITS) {
    commercialEventCache.setCacheKey('chatbot_id', findChat(chatId)?.chatbot.id ?? '')
    openPurchasePopup(PaymentLocation.generate, FunctionType.ChatbotConversation)
  }
}

/** The user sends it again by a tap; what was never shown can't be tapped. */
function giveUp({ id, conversationId: chatId, visible }: ChatMessage): void {
  // Only an explicit false means hidden; a message without the field is treated as shown.
  if (visible !== false) {
    changeMessage(chatId, id, { state: 'FAILURE' })
    return
  }
  useChatStore.getState().changeChat(chatId, ({ messages }) => ({
    messages: messages.filter(message => message.id !== id),
  }))
}

function takeAnswer({ id, ...sent }: ChatMessage, stored: Partial<ChatMessage>, replyId: Id): void {
  useChatStore.getState().changeChat(sent.conversationId, ({ messages }) => {
    // `stored` is laid over the local message and brings the server's id with it. From here on the
    // message can no longer be found by the id it was composed with.
    const known = messages.map(message => (message.id === id ? { ...message, ...stored } : message))
    // The reply may have been quicker than this answer.
    if (known.some(message => message.id === replyId)) return { messages: known }
    const now = Date.now()
    // A placeholder until the real reply is pushed under the same id. It borrows fields such as
    // conversationId from the sent message, but `visible` is set anew, because a request to go on
    // is hidden and its reply is not.
    const reply: ChatMessage = {
      ...sent,
      id: replyId,
      firstId: replyId,
      arrivedAt: now,
      role: 'model',
      content: i18n.get('Chatbot_Replaying'),
      state: 'WAITING',
      createTime: now,
      previousMessageId: stored.id,
      visible: true,
    }
    return { messages: [reply, ...known] }
  })
}

function reportSent(chatId: Id, is_success: boolean, is_goon: boolean): void {
  // Without a visit since the page was loaded this holds empty values, so the event is still sent.
  // A request to go on is reported twice, the second time with fewer fields.
  const place = chatVisits.get(chatId)
  tracker.action.chatbot_message_send({ ...place, is_success, is_goon })
  if (!is_goon) return
  const { app_id, chatbot_id, persona_id, persona_type } = place
  tracker.action.chatbot_message_send_goon({ app_id, chatbot_id, persona_id, persona_type, is_success })
}

/** Asks for a reply that has failed once more. */
export async function askAgain(reply: ChatMessage): Promise<void> {
  const { conversationId: chatId, id: replyId } = reply
  const messages = findChat(chatId)?.messages ?? []
  const at = messages.findIndex(({ id }) => id === replyId)
  if (at < 0 || isReplyAwaited(messages)) return
  // Without a recorded predecessor the next older entry is taken for the question: for a reply at
  // index 0 that is index 1.
  const currentId = reply.previousMessageId ?? messages[at + 1]?.id
  const now = Date.now()
  // The newest reply changes in place; an older one moves to the top with new times, as if it were
  // said now.
  if (at === 0) changeMessage(chatId, replyId, { state: 'SENDING' })
  else putFirst(chatId, { ...reply, state: 'SENDING', createTime: now, arrivedAt: now })

  const isSameUser = watchUser()
  const body = { currentId, replyId, conversationId: chatId }
  const answer = await socketClient
    .emitWithAckTimeout<Answer | undefined>(ANSWER_LIMIT_MS, 'retry_send_chatbot_message', body)
    .catch(() => undefined)
  // The reply itself may have been quicker.
  if (!isSameUser() || findMessage(chatId, replyId)?.state !== 'SENDING') return
  // No answer in time counts as a refusal here, so the reply returns to FAILURE and can be asked
  // for again.
  const isAccepted = answer?.code === 0 && !answer.data?.errorCode
  changeMessage(chatId, replyId, { state: isAccepted ? 'WAITING' : 'FAILURE' })
  if (!isAccepted) logger.error(LogCategory.BUSINESS_ERROR, 'A reply could not be asked for again', answer)
}

/** Takes in what the character has said, and says so to whoever counts. */
export function receiveMessage(received: ChatMessage): void {
  const { conversationId: chatId, id, state } = received
  const chat = findChat(chatId)
  if (!chat) return
  if (received.isExceed) {
    // `chat` was read before the change below, so the notice appears only when the conversation
    // becomes full, not with each later message.
    if (!chat.isFull) sayFull()
    useChatStore.getState().changeChat(chatId, () => ({ isFull: true }))
  }
  const at = chat.messages.findIndex(message => message.id === id)
  if (at < 0) {
    putFirst(chatId, { ...received, firstId: id, arrivedAt: Date.now() })
    // The answer to a message whose own way we don't know: the history does.
    if (received.previousMessageId && !findMessage(chatId, received.previousMessageId))
      void loadNewest(chatId)
    return
  }
  const stored = chat.messages[at]
  const isFailure = state === 'FAILURE'
  // A failure changes only the state and keeps the text that is there. A success is laid over the
  // placeholder, whose firstId and arrivedAt stay unless the message brings its own.
  changeMessage(chatId, id, isFailure ? { state } : received)
  if (received.role !== 'model') return
  // `chat` is still the list from before this change, so `stored` has the placeholder's own time:
  // created at 1000 and answered at 3500 gives a wait_time of 2500.
  const asked = isFailure ? chat.messages[0] : stored
  const previous = chat.messages[at + 1]
  tracker.action.chatbot_message_receive({
    ...chatVisits.get(chatId),
    wait_time: Date.now() - asked.createTime,
    is_success: !isFailure,
    from_goon: !isFailure && previous?.role === 'user' && previous.content === GO_ON,
  })
}

/** A reply that takes too long: perhaps it was said while nobody heard it, else it can be asked for again. */
export async function missReply(chatId: Id, replyId: Id): Promise<void> {
  await loadNewest(chatId)
  // Looked up again after the history was read: a reply that came with it is no longer WAITING and
  // stays untouched. If the history failed as well, the reply is marked as failed.
  if (findMessage(chatId, replyId)?.state === 'WAITING') changeMessage(chatId, replyId, { state: 'FAILURE' })
}
