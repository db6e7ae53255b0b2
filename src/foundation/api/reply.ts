import type { ApiResponse, ListPage } from './records/common'

/** What a service answers. Callers test `code`, or leave it to `dataOf`; a lost connection rejects. */
export type Reply<Data = null> = Promise<ApiResponse<Data>>
export type PageReply<Item> = Reply<ListPage<Item>>
/** A list that always comes whole. */
export type ListReply<Item> = Reply<{ list: Item[] }>
