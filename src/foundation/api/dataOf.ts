import type { ApiResponse } from './records/common'

/**
 * What a reply brings, be it nothing. A refusal is thrown, with the reply as its cause: `errorText` finds the words for
 * it.
 */
export function dataOf<Data>(reply: Pick<ApiResponse<Data>, 'code' | 'msg' | 'data'>): Data {
  if (reply.code !== 0) throw new Error(reply.msg, { cause: reply })
  return reply.data
}
