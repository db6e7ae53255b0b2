import { accountApi } from '#/foundation/api/accountApi'
import type { ApiResponse } from '#/foundation/api/records/common'
import type { UserInfo } from '#/foundation/api/records/people'
import { authEvents } from '#/foundation/events/authEvents'
import { SIGNED_OUT_CODES } from '#/foundation/net/errorText'
import { getExpectedUserId, useUserStore } from './useUserStore'

/**
 * Asks the server who is signed in and stores the answer: nothing when it says that nobody is. Without such an answer,
 * be it lost or refused, the known user stays, and this rejects.
 */
export async function refreshUserInfo(
  onReply?: (reply: ApiResponse<UserInfo>) => void,
): Promise<UserInfo | undefined> {
  const askedFor = getExpectedUserId()
  const reply = await accountApi.getUserInfoV()
  onReply?.(reply)
  // Somebody signed in or out while the answer was on its way: it may be about the time before.
  const expected = getExpectedUserId()
  const isOutdated = expected !== askedFor

  if (SIGNED_OUT_CODES.includes(reply.code)) {
    if (!isOutdated) useUserStore.getState().clearUserInfo()
    return undefined
  }
  if (reply.code !== 0) throw new Error(`Refused with ${reply.code}: ${reply.msg}`, { cause: reply })
  if (isOutdated && reply.data.userId !== expected) return undefined
  await useUserStore.getState().updateUserInfo(reply.data)
  authEvents.emit('userRefreshed')
  return reply.data
}

// Else each further step would be refused, and nothing on the page would say how to go on.
authEvents.on('sessionDoubted', () => refreshUserInfo().catch(() => {}))
