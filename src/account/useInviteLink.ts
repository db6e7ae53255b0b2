import { useEffect } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { platform } from '#/foundation/platform/platform'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { getUrlParam } from '#/foundation/util/urlQuery'
import { removeInvitationParam } from './removeInvitationParam'
import { LoginAlertType } from './useLoginPopupStore'
import { useUserStore } from './useUserStore'

const NOTICE_MS = 1500

/** Remembers, once per page, the friend whose share link brought the visitor here. */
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
  const { readInviteCode, storeInvitation } = await import('./invitation')
  const invitation = await readInviteCode(token)
  if (!invitation) return

  if (!useUserStore.getState().getIsLogin()) {
    await storeInvitation(invitation)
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
