import { httpClient } from '#/foundation/net/httpClient'
import type { DateText, Id, ListPage } from './records/common'
import type { Message } from './records/posts'
import type { Reply } from './reply'

/** How many messages of each kind are unread, or have come. */
export type MessageCounts = { Like: number; Comment: number; Follow: number }

interface MessageQuery {
  /** 0: all kinds. */
  type: 0 | Message['type']
  lastValue?: string
  /** What the first page came with. Later pages then go on where it ended, whatever has come since. */
  refreshTime?: DateText
  pageSize?: number
}

/** What others did that concerns the user. */
export const messageApi = {
  getMessageList: (query: MessageQuery): Reply<ListPage<Message> & { refreshTime: DateText }> =>
    httpClient.get({ url: '/api/interaction/v1/message/list', data: { pageSize: 20, ...query } }),

  getUnreadTotal: (): Reply<{ All: number }> =>
    httpClient.get({ url: '/api/interaction/v1/message/unread/all/count' }),

  getUnreadCounts: (): Reply<MessageCounts> =>
    httpClient.get({ url: '/api/interaction/v1/message/unread/type/count' }),

  readMessages: (ids: Id[]): Reply =>
    httpClient.post({ url: '/api/interaction/v1/message/read', data: { ids } }),
}
