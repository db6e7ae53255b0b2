import { accountApi } from '#/foundation/api/accountApi'
import type { ApiResponse, UserInfo } from '#/foundation/api/records'
import { accountHooks } from './accountHooks'
import { useUserStore } from './useUserStore'

/**
 * Asks the server who is signed in and stores the answer; a refusal means nobody is.
 * A lost connection rejects and leaves the known user.
 */
export async function refreshUserInfo(
  onReply?: (reply: ApiResponse<UserInfo>) => void,
): Promise<UserInfo | undefined> {
  const reply = await accountApi.getUserInfoV()
  onReply?.(reply)
  if (reply.code !== 0) {
    useUserStore.getState().clearUserInfo()
    return undefined
  }
  await useUserStore.getState().updateUserInfo(reply.data)
  accountHooks.updateImageHistory()
  return reply.data
}
