import { userMarketApi } from '#/foundation/api/userMarketApi'
import { redirectTo } from '#/foundation/i18n/localeNavigation'
import { useUserStore } from './useUserStore'

/** Deletes the signed-in account and starts anew. Rejects with the reply when the server refuses. */
export async function deleteAccount(): Promise<void> {
  const reply = await userMarketApi.deleteAccount()
  if (reply.code !== 0) throw reply
  useUserStore.getState().clearUserInfo()
  redirectTo('/')
}
