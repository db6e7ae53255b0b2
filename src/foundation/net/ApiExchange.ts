import type { ApiResponse } from '#/foundation/api/records/common'

/** What came back. Failed calls reject with this and never with the request, which may hold a password. */
export type TransportReply<Body = unknown> = { status: number; headers: Headers; body: Body }

/** A successful reply together with what was asked. */
export type ApiExchange = TransportReply<ApiResponse<unknown>> & {
  method: 'GET' | 'POST' | 'PATCH' | 'DELETE'
  /** As the caller gave it, without the query. */
  url: string
  /** The query of a GET, else the body. */
  data: unknown
  /** Asked for ahead or for a reason of the client's own: the user sees nothing of it yet. */
  isUnseen?: boolean
}
