/*
 * Lists characters and conversations, opens a conversation and has pictures made in it. Both
 * picture calls answer only a trace id, not the picture itself. Requests go to the chat service,
 * except for a character's collections, which come from the same capability service as the
 * studio's.
 */
import { httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { Gallery } from './records/apps'
import type {
  ChatbotCharacter,
  ChatbotConversation,
  ChatbotCreditInfo,
  ChatbotMessage,
} from './records/chats'
import type { Id, PageQuery, Path, TraceId } from './records/common'
import type { RunBody } from './records/runs'
import type { PageReply, Reply } from './reply'

/**
 * A default for three lists: conversations, history and characters. The query is spread after it,
 * so `{ pageSize: 50 }` asks for 50, but a `pageSize` that is present and undefined also replaces
 * the 20.
 */
const PAGE_SIZE = 20
const SORT_NEWEST_FIRST = 15

/**
 * The character's own fields are copied into the request beside its id, so the caller needs the
 * character's record before it can open a conversation.
 */
type NewConversation = Pick<ChatbotCharacter, 'type' | 'name'> & {
  chatbotId: Id
  avatar: Path
  background: Path
  content: string
}

/** Conversations. Messages are sent, repeated and read over the realtime connection. */
export const chatbotApi = {
  getChatbotNewList: (query?: PageQuery): PageReply<ChatbotConversation> =>
    httpClient.get({
      url: '/api/ai-hub-server/conversation',
      data: { pageSize: PAGE_SIZE, ...query },
    }),

  // The sort type stands after the query and cannot be changed by the caller, unlike the page
  // size. Code that joins pages can therefore rely on one order.
  getChatbotHistory: (conversationId: Id, query?: PageQuery): PageReply<ChatbotMessage> =>
    httpClient.get({
      url: '/api/ai-hub-server/conversation/history',
      data: { conversationId, pageSize: PAGE_SIZE, ...query, sortType: SORT_NEWEST_FIRST },
    }),

  getChatbotDetail: (conversationId: Id): Reply<ChatbotConversation> =>
    httpClient.get({ url: path`/api/ai-hub-server/conversation/${conversationId}` }),

  /** A character by the name in its address. */
  getChatbotSEODetail: (urlName: string): Reply<ChatbotCharacter | null> =>
    httpClient.post({ url: '/api/ai-hub-server/chatbot/info', data: { urlName } }),

  getChatbotMoreList: (query?: PageQuery & { type?: number }): PageReply<ChatbotCharacter> =>
    httpClient.get({ url: '/api/ai-hub-server/chatbot', data: { pageSize: PAGE_SIZE, ...query } }),

  /** Answers the conversation that the user already has with the character, if there is one. */
  createChatbotSession: (body: NewConversation): Reply<ChatbotConversation> =>
    httpClient.post({ url: '/api/ai-hub-server/conversation', data: body }),

  // One request serves both the unread badge and the day's credit figures.
  getUnreadCountTotal: (): Reply<{ unReadCount: number; daily: ChatbotCreditInfo }> =>
    httpClient.get({ url: '/api/ai-hub-server/conversation/statistics' }),

  // The id of the message is sent as `msgId`. Without `message`, both that and the conversation's
  // id are undefined.
  chatbotIntentImageGenerate: (
    req: RunBody,
    avatarUrl: string,
    /** Without an id, the picture comes as a new message. */
    message?: Pick<ChatbotMessage, 'conversationId'> & { id?: Id },
  ): Reply<{ traceId: TraceId }> =>
    httpClient.post({
      url: '/api/ai-hub-server/conversation/images/generate',
      data: { req, avatarUrl, msgId: message?.id, conversationId: message?.conversationId },
    }),

  // Sends only the two ids, so the run's settings cannot be changed on this way. Use
  // `chatbotIntentImageGenerate` with a message id for that.
  chatbotIntentImageRegenerate: ({
    id,
    conversationId,
  }: Pick<ChatbotMessage, 'id' | 'conversationId'>): Reply<{ traceId: TraceId }> =>
    httpClient.post({
      url: '/api/ai-hub-server/conversation/images/re-generate',
      data: { msgId: id, conversationId },
    }),

  // `personaId` is required here, and no page size is filled in.
  getChatbotCollection: (query: PageQuery & { personaId: Id; countryValue?: string }): PageReply<Gallery> =>
    httpClient.get({ url: '/api/resources/v1/capability/collection/list/persona', data: query }),
}
