/*
 * Runs conversations with characters: requests list and open them, realtime events carry the
 * talking, and tasks make the pictures. A sent message is paid for and stored with a waiting
 * reply, which a timer later fills in and pushes to the conversation's room. Pictures follow a
 * similar path, with a draft message that is completed when its task ends. The state lives in the
 * world: conversation rows hold their messages newest first, and the settings hold daily use and
 * picture requests.
 */
import type {
  ChatbotCharacter,
  ChatbotConversation,
  ChatbotCreditInfo,
  ChatbotMessage,
  SendAck,
} from '#/foundation/api/records/chats'
import type { Id } from '#/foundation/api/records/common'
import { chooseChatLine, readPictureWish } from '../content/chooseChatLine'
import type { StoredChatbot } from '../keeping/Catalogue'
import type { ConversationRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { isForbidden } from '../runs/isForbidden'
import { orderRun } from '../runs/runApp'
import { startTask } from '../runs/tasks'
import type { Api } from '../serving/Api'
import type { Call } from '../serving/Call'
import { CODE, Refusal } from '../serving/codes'
import { findPublished } from '../show/showApp'
import { stillOf } from '../show/showImage'
import { localName, withLocalName } from '../users/localName'
import { charge } from '../users/rights'
import { currentTime, dateText, dayText } from '../util/clock'

const OFFER_SECONDS = 0.6
/** So long a character thinks, and so long it takes for each letter, up to a limit. */
const THINKING_SECONDS = 0.8
const SECONDS_PER_LETTER = 0.02
const LONGEST_SECONDS = 4
const MAX_TEXT = 2000
/**
 * Counted for each conversation, not for each day; failed answers count as well.
 */
const MAX_ANSWERS = 100
/**
 * The boundary stands only in front, so "Failed" and "failure" match too. Without the g flag, test
 * keeps no position between calls.
 */
const FAILING = /\bfail/i

/** Characters to talk to: conversations, answers and pictures of them. */
export function answerChatbot({ open, get, post }: Api, platform: Platform) {
  const { world, catalogue, realtime } = platform
  const { chatbots, daily } = catalogue.chatbots

  const showCharacter = (chatbot: StoredChatbot): ChatbotCharacter => {
    // The prepared answers and the photo entry are taken out here, so they do not reach the
    // client.
    const { answers: _, photo: __, ...fields } = withLocalName(chatbot)
    const personaType = localName(chatbot.personaType)
    const file = (part: string) => `assets/world/chatbots/${chatbot.id}-${part}.jpg`
    const introduction = localName(chatbot.introduction)
    const prologue = localName(chatbot.prologue)
    const pictures = { avatar: file('avatar'), background: file('background'), image: file('photo') }
    return { ...fields, ...pictures, personaType, introduction, prologue }
  }
  const showQuota = (user: User): ChatbotCreditInfo => {
    // No job resets the count at midnight: a count stored under another day simply reads as 0.
    const { day, used } = (world.settings[user.id]?.chat ?? {}) as { day?: string; used?: number }
    return { ...daily, freeUsed: day === dayText() ? Math.min(used ?? 0, daily.freeLimit) : 0 }
  }
  // The history holds only the newest message, which stands at index 0; the rest comes from the
  // history route.
  const showConversation = (row: ConversationRow): ChatbotConversation => ({
    id: row.id,
    chatbot: findCharacter(row),
    name: row.name,
    avatar: row.avatar,
    history: row.messages.slice(0, 1),
    recentDate: row.recentDate,
    unReadCount: countUnread(row),
    enableSendPhoto: true,
  })
  /** As it is today, in the reader's language. */
  const findCharacter = ({ chatbotId, chatbot }: ConversationRow): ChatbotCharacter => {
    // When the character has left the catalogue, the copy stored with the conversation is shown
    // instead.
    const known = chatbots.find(({ id }) => id === chatbotId)
    return known ? showCharacter(known) : chatbot
  }
  // Replies that still wait, failed ones and draft pictures do not count as unread.
  const countUnread = (row: ConversationRow) =>
    row.messages.filter(({ role, readState, state }) => role !== 'user' && !readState && state === 'SUCCESS')
      .length
  // Dates are compared as text, latest first. The guide relies on this when it takes the first
  // row.
  const listOwn = (user: User) =>
    Object.values(world.conversations)
      .filter(({ userId }) => userId === user.id)
      .sort((a, b) => (a.recentDate < b.recentDate ? 1 : -1))
  const findOwn = (user: User, id: unknown): ConversationRow => {
    const row = Object.hasOwn(world.conversations, String(id)) ? world.conversations[String(id)] : undefined
    // Somebody else's conversation gets the same refusal as one that does not exist.
    if (row?.userId !== user.id) throw new Refusal(850002, 'This conversation does not exist')
    return row
  }
  const createMessage = (row: ConversationRow, fields: Partial<ChatbotMessage>): ChatbotMessage => {
    const message: ChatbotMessage = {
      id: platform.createId(),
      conversationId: row.id,
      role: 'model',
      contentType: 'text',
      content: '',
      state: 'SUCCESS',
      readState: 0,
      createTime: currentTime(),
      ...fields,
    }
    // Messages go in at the front, and the history and the list of things said depend on this
    // order. The given fields were spread last, so they override the defaults.
    row.messages.unshift(message)
    row.recentDate = dateText()
    return message
  }
  const push = (row: ConversationRow, message: ChatbotMessage) => {
    // The quota is worked out at each push, so the client sees the count after payment.
    const quota = showQuota(world.users[row.userId])
    realtime.send('chatbot', row.id, 'chatbot_message', { message, daily: quota })
  }

  open.get('/api/ai-hub-server/chatbot', call => {
    const official = chatbots.filter(({ type, state }) => type === 0 && state === 1)
    return call.page(official, showCharacter)
  })
  open.post('/api/ai-hub-server/chatbot/info', call => {
    const chatbot = chatbots.find(({ urlName }) => urlName === call.text('urlName').toLowerCase())
    return chatbot ? showCharacter(chatbot) : null
  })

  get('/api/ai-hub-server/conversation', call => call.page(listOwn(call.user), showConversation))
  get('/api/ai-hub-server/conversation/:id', call => showConversation(findOwn(call.user, call.text('id'))))
  get('/api/ai-hub-server/conversation/history', call => {
    return call.page(findOwn(call.user, call.text('conversationId')).messages, message => message)
  })
  get('/api/ai-hub-server/conversation/statistics', ({ user }) => ({
    unReadCount: listOwn(user).reduce((sum, row) => sum + countUnread(row), 0),
    daily: showQuota(user),
  }))
  get('/api/ai-hub-server/conversation/guide', ({ user }) => {
    const known = listOwn(user)[0]
    const chatbot = chatbots.find(({ id }) => id === known?.chatbotId) ?? chatbots[0]
    const { id: chatbotId, name, avatar, personaId, personaType, prologue, type } = showCharacter(chatbot)
    const conversationId = known?.id ?? ''
    const isRecall = Boolean(known)
    return {
      chatbotId,
      conversationId,
      name,
      avatar,
      content: prologue,
      isRecall,
      type,
      personaId,
      personaType,
    }
  })

  post('/api/ai-hub-server/conversation', call => {
    const chatbotId = call.text('chatbotId')
    // There is one conversation for each user and character; asking again returns it.
    const known = listOwn(call.user).find(row => row.chatbotId === chatbotId)
    if (known) return showConversation(known)
    const chatbot = chatbots.find(({ id }) => id === chatbotId)
    if (!chatbot) throw new Refusal(850001, 'This character does not exist')
    const character = showCharacter(chatbot)
    const row: ConversationRow = {
      id: platform.createId(),
      userId: call.user.id,
      chatbotId,
      chatbot: character,
      name: character.name,
      avatar: character.avatar,
      messages: [],
      recentDate: dateText(),
      answerCount: 0,
    }
    world.conversations[row.id] = row
    // The prologue is stored as a message that has been read, so a new conversation starts with
    // nothing unread.
    createMessage(row, { content: character.prologue, readState: 1 })
    return showConversation(row)
  })

  // == talking

  /** Counts one message: the first of a day are free, the others cost credits. */
  const pay = (user: User) => {
    const { freeUsed, freeLimit, creditCost } = showQuota(user)
    // With a limit of 3, a count of 2 becomes 3 for free, and the next message is charged. On a
    // new day freeUsed is 0, so the stored count restarts at 1.
    if (freeUsed >= freeLimit) charge(platform, user, creditCost)
    else
      world.settings[user.id] = { ...world.settings[user.id], chat: { day: dayText(), used: freeUsed + 1 } }
  }

  const send = (user: User, data: Record<string, unknown>, isVisible: boolean): Partial<SendAck> => {
    const row = findOwn(user, data.conversationId)
    const clientId = String(data.clientId ?? '')
    // A repeated clientId with a reply gets its first acknowledgement again. This has to come
    // before payment, or a resent message would be counted twice. Messages without a clientId are
    // always new.
    const known = clientId ? row.messages.find(message => message.clientId === clientId) : undefined
    const answer = known && row.messages.find(({ previousMessageId }) => previousMessageId === known.id)
    if (known && answer) return acknowledge(known, answer)
    const content = String(data.content ?? '').trim()
    if (!content || content.length > MAX_TEXT)
      throw new Refusal(CODE.BAD_PARAMETER, 'Please write something shorter')
    if (isForbidden(content)) throw new Refusal(CODE.UNSAFE_CONTENT, 'This content is against our guidelines')
    // Checked before payment, so a full conversation costs nothing more.
    if (row.answerCount >= MAX_ANSWERS) return { errorCode: CODE.REPLY_LIMIT }
    // A failed payment becomes an error code in the acknowledgement, and no message is stored.
    try {
      pay(user)
    } catch {
      return { errorCode: CODE.NO_CREDITS }
    }
    const fields = { role: 'user', content, visible: isVisible, readState: 1, clientId } as const
    const message = createMessage(row, fields)
    // The reply is stored at once, so that the acknowledgement can name its id and a restart can
    // find it. previousMessageId ties it to its question.
    const reply = createMessage(row, { state: 'WAITING', previousMessageId: message.id })
    answerLater(row, reply, content)
    return acknowledge(message, reply)
  }
  const acknowledge = (
    { id, createTime, state, visible }: ChatbotMessage,
    reply: ChatbotMessage,
  ): SendAck => ({
    message: { id, createTime, state, visible },
    replyId: reply.id,
  })

  const answerLater = (row: ConversationRow, reply: ChatbotMessage, question: string) => {
    const isRefused = FAILING.test(question)
    // The answer is chosen before the delay, because its length decides how long the delay is.
    const content = isRefused ? '' : chooseAnswer(row, question)
    // 100 letters take 0.8 + 100 * 0.02 = 2.8 seconds; from 160 letters on, the limit of 4
    // applies.
    const seconds = Math.min(LONGEST_SECONDS, THINKING_SECONDS + content.length * SECONDS_PER_LETTER)
    platform.later(seconds, () => {
      // Raised before isExceed is worked out, so the hundredth answer already carries the mark.
      // The reply is the same object that the row holds, so the history changes with it.
      row.answerCount++
      Object.assign(reply, {
        state: isRefused ? 'FAILURE' : 'SUCCESS',
        content,
        createTime: currentTime(),
        isExceed: row.answerCount >= MAX_ANSWERS,
      })
      row.recentDate = dateText()
      push(row, reply)
      if (!isRefused) offerPicture(row, question)
    })
  }

  const chooseAnswer = ({ messages, chatbotId, userId }: ConversationRow, question: string) => {
    const { tourist, name } = world.users[userId]
    // Earlier answers, the prologue among them, are passed on newest first. A tourist's name is
    // withheld.
    const said = messages.filter(({ role, state }) => role === 'model' && state === 'SUCCESS')
    return chooseChatLine(catalogue, {
      chatbotId,
      question,
      said: said.map(message => message.content),
      userName: tourist ? undefined : name,
    })
  }

  /** Who asks for a picture is offered one of the character, where the words say. */
  const offerPicture = (row: ConversationRow, question: string) => {
    const wish = readPictureWish(catalogue, row.chatbotId, question)
    // Undefined means that no picture was asked for; a wish without words falls back to the
    // character's background prompt.
    if (wish === undefined) return
    const scenery = chatbots.find(({ id }) => id === row.chatbotId)?.background.prompt ?? ''
    const offer = { role: 'system', contentType: 'thumbnail', content: `in ${wish || scenery}` } as const
    // The offer is created only when the delay is over, so it stands after the answer.
    platform.later(OFFER_SECONDS, () => push(row, createMessage(row, offer)))
  }

  // Whoever was typing when the platform stopped goes on.
  for (const row of Object.values(world.conversations)) {
    // Timers do not outlive the process, so each waiting reply gets a new one. Nothing is paid
    // again, as this goes round send.
    for (const reply of row.messages.filter(({ state, role }) => state === 'WAITING' && role === 'model')) {
      const question = row.messages.find(({ id }) => id === reply.previousMessageId)
      answerLater(row, reply, question?.content ?? '')
    }
  }

  realtime.receive('send_chatbot_message', (user, data) => send(user, data, true))
  // Takes the same path as a typed message, payment included, but the message is stored as not
  // visible.
  realtime.receive('continue_chatbot_message', (user, data) => send(user, data, false))
  realtime.receive('retry_send_chatbot_message', (user, data) => {
    const row = findOwn(user, data.conversationId)
    const reply = row.messages.find(({ id }) => id === data.replyId)
    const question = row.messages.find(({ id }) => id === data.currentId || id === reply?.previousMessageId)
    if (!reply) return { errorCode: 850004 }
    // An answer that has come is told of again: it may have been lost.
    if (reply.state === 'SUCCESS') push(row, reply)
    // Only a failed reply runs again, and without payment. A waiting one already has its timer,
    // and a second would answer twice.
    if (reply.state !== 'FAILURE') return {}
    reply.state = 'WAITING'
    // The word that made it fail is left out, so that trying again can succeed.
    answerLater(row, reply, (question?.content ?? '').replace(FAILING, ''))
    return {}
  })
  realtime.receive('read_chatbot_message', (user, data) => {
    for (const message of findOwn(user, data.conversationId).messages) message.readState = 1
  })
  realtime.receive('active', () => null)

  // == pictures in a conversation

  const generate = (call: Call<User>, messageId: Id | undefined, request: Record<string, unknown>) => {
    const row = findOwn(call.user, call.text('conversationId'))
    const app = findPublished(platform, String(request.appId), call.user)
    const known = row.messages.find(({ id }) => id === messageId)
    // A message keeps the task type it already has; otherwise 20 is used for a known message and
    // 21 when there is none.
    const taskType = known?.extra?.taskType ?? (known ? 20 : 21)
    const order = orderRun(platform, app, request)
    // The job must name its message before that message exists, so a new id is made here and given
    // to createMessage below.
    const chat = { conversationId: row.id, messageId: known?.id ?? platform.createId() }
    const job = { ...order.job, chat }
    const traceId = startTask(platform, call.user, { ...order, job, cost: 1 })
    // The seconds are read from the task, so it has to be started first.
    const content = JSON.stringify({ startTime: currentTime(), processTime: world.tasks[traceId].seconds })
    const fields = {
      role: 'system',
      contentType: 'image',
      state: 'DRAFT',
      content,
      extra: { taskType },
    } as const
    // A known message is turned into the draft in place, and keeps its id and its position.
    push(row, known ? Object.assign(known, fields) : createMessage(row, { ...fields, id: chat.messageId }))
    // Remembered under the message id, so that the re-generate route can order the same picture
    // again.
    world.settings[chat.messageId] = request
    return { traceId }
  }
  post('/api/ai-hub-server/conversation/images/generate', call => {
    return generate(call, call.text('msgId') || undefined, call.record('req'))
  })
  post('/api/ai-hub-server/conversation/images/re-generate', call => {
    const messageId = call.text('msgId')
    findOwn(call.user, call.text('conversationId'))
    return generate(call, messageId, world.settings[messageId] ?? {})
  })
  // Called for tasks of other kinds too; those without a chat, or whose message is gone, are
  // passed over.
  platform.onTaskEnd(({ state, imageIds, job: { chat } }) => {
    const row = chat && world.conversations[chat.conversationId]
    const message = row?.messages.find(({ id }) => id === chat?.messageId)
    if (!row || !message) return
    const image = world.images[imageIds[0]]
    message.state = state === 10 ? 'SUCCESS' : 'FAILURE'
    // Replaces the JSON with the start and process times by the still of the first image.
    message.content = image ? stillOf(image) : ''
    push(row, message)
  })
}
