import { useEffect } from 'react'
import { brandConfig } from '#/foundation/config/brandConfig'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { httpClient } from '#/foundation/net/httpClient'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { useUserStore } from './useUserStore'

/** Lets the server send push messages to this device in the user's name. Comes with the desktop layout. */
export function usePushBinding(): void {
  const userId = useUserStore(state => state.userState.userId)

  useEffect(() => {
    if (!brandConfig.desktopShellEnabled) return
    window.fetchCIdBinding = (clientId, appOrigin) => {
      const data = { clientId, appOrigin, language: currentLocale(), userId: userId ?? '' }
      httpClient.post({ url: '/api/message/push/bind', data }).catch(() => {})
    }
    if (userId) hostBridge.triggerFetchCIdBinding?.()
  }, [userId])
}
