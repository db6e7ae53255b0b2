import { useEffect } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { platform } from '#/foundation/platform/platform'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { getUrlParam } from '#/foundation/util/urlQuery'
import { removeInvitationParam } from './removeInvitationParam'
import { openLoginWithReason } from './requireLogin'
import { LoginAlertType } from './useLoginPopupStore'
import { useUserStore } from './useUserStore'

const NOTICE_MS = 1500

/**
 * Remembers, once per page, the friend whose share link brought the visitor here. On a desktop the visitor is asked to
 * sign up at once.
 */
export function useInviteLink(): void {
  useEffect(() => {
    readInvitation().catch(error => logger.error(LogCategory.PERSONAL, 'invitation not read', error))
  }, [])
}

async function readInvitation(): Promise<void> {
  const token = platform.isInApp
    ? shareTokenOfReferrer(localStorage.getItem(STORAGE_KEYS.GOOGLE_PLAY_REFERRER) ?? '')
    : getUrlParam(LoginAlertType.newInvitation)
  if (!token) return
  const { isInvitedWith, readInviteCode, storeInvitation } = await import('./invitation')
  const invitation = await readInviteCode(token)
  if (!invitation) return

  const isLogin = () => useUserStore.getState().getIsLogin()
  if (!isLogin()) {
    // Whoever has been asked reads on in peace. The invitation counts whenever they sign up.
    const isAsked = platform.isMobile || isInvitedWith(invitation)
    await storeInvitation(invitation)
    if (isAsked) return
    await firstScreenShown()
    if (!isLogin()) openLoginWithReason('none')
    return
  }
  if (!platform.isMobile) Toast.info(i18n.get('Common_Link_Sign_Up_Toast'), NOTICE_MS)
  removeInvitationParam()
}

/** The token in an install referrer such as "utm_source=share,share_info=…". */
export function shareTokenOfReferrer(referrer: string): string | null {
  if (!referrer.includes('utm_source=share')) return null
  return new URLSearchParams(referrer.replace(',', '&')).get('share_info')
}
