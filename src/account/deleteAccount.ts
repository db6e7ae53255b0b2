import { userMarketApi } from '#/foundation/api/userMarketApi'
import { redirectTo } from '#/foundation/i18n/localeNavigation'
import { useUserStore } from './useUserStore'

/** Deletes the signed-in account. Answers the server's reason when it refuses; then nothing has changed. */
export async function deleteAccount(): Promise<{ refusal?: string }> {
  const { code, msg } = await userMarketApi.deleteAccount()
  if (code !== 0) return { refusal: msg }
  useUserStore.getState().clearUserInfo()
  redirectTo('/')
  return {}
}
