import { useEffect, useState } from 'react'
import { accountHooks } from '#/account/accountHooks'
import type { LoginReason } from '#/account/LoginReason'
import { useRegionStore } from '#/account/probeChinaNetwork'
import { env } from '#/foundation/config/env'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { LoginSheet } from './LoginSheet'

interface LoginPopupProps {
  reason?: LoginReason
  /** A guest of the host app chooses another account. */
  isSwitchAccount?: boolean
}

/** The way in for everybody; visitors in a phone's browser may be invited to install the app instead. */
export function LoginPopup({ reason, isSwitchAccount = false }: LoginPopupProps) {
  const [isOpenHere] = useState(canSignInHere)

  useEffect(() => {
    if (isOpenHere) return
    accountHooks.openLoginInterceptPanel?.()
    popStack(PopupId.LoginPopup)
  }, [isOpenHere])

  return isOpenHere && <LoginSheet reason={reason} isSwitchAccount={isSwitchAccount} />
}

function canSignInHere(): boolean {
  return (
    !accountHooks.openLoginInterceptPanel ||
    !platform.isMobile ||
    platform.hasAppMarker ||
    useRegionStore.getState().isInChina ||
    env.devModePanel
  )
}
