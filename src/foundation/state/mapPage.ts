import type { ApiResponse, ListPage } from '../api/records/common'

type Page<Item> = ApiResponse<Pick<ListPage<Item>, 'list'> & Partial<ListPage<Item>>>

/** The same reply with its items made into what the views show. A refusal stays as it is. */
export function mapPage<From, To>(reply: Page<From>, convert: (list: From[]) => To[]): Page<To> {
  if (!reply.data) return { ...reply, data: reply.data }
  return { ...reply, data: { ...reply.data, list: convert(reply.data.list ?? []) } }
}
