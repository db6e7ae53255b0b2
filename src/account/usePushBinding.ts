/*
 * Installs the global function `fetchCIdBinding`, which posts a push client id with the current
 * language and user. A signed-in user also makes the effect ask the host bridge to trigger; a new
 * user id repeats both.
 */
import { useEffect } from 'react'
import type { ApiResponse, UserId } from '#/foundation/api/records/common'
import { brandConfig } from '#/foundation/config/brandConfig'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { httpClient } from '#/foundation/net/httpClient'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { useUserStore } from './useUserStore'

type PushClient = { clientId: string; language: string; appOrigin: string; userId: UserId }

export function bindPushClient(data: PushClient): Promise<ApiResponse> {
  return httpClient.post({ url: '/api/message/push/bind', data })
}

/** Lets the server send push messages to this device in the user's name. Comes with the desktop layout. */
export function usePushBinding(): void {
  const userId = useUserStore(state => state.userState.userId)

  useEffect(() => {
    if (!brandConfig.desktopShellEnabled) return
    // Holds the user id of this run, hence the replacement on each change; after a sign-out it
    // sends `''`.
    window.fetchCIdBinding = (clientId, appOrigin) => {
      const language = currentLocale()
      bindPushClient({ clientId, appOrigin, language, userId: userId ?? '' }).catch(() => {})
    }
    // Comes after the assignment, so a call made at once finds the new function.
    if (userId) hostBridge.triggerFetchCIdBinding?.()
  }, [userId])
}
