import { useEffect } from 'react'
import { useIsOtherUser } from '#/account/greenContentRules'
import { useGuestLoginPending } from '#/account/isGuestComing'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { brandConfig } from '#/foundation/config/brandConfig'
import { feConfig } from '#/foundation/config/feConfig'
import { platform } from '#/foundation/platform/platform'
import { CHAT_HIDDEN_FROM } from '#/foundation/storage/localKeys'

/** Accounts that were made after the date of the settings never see the chats. */
function isOldEnough(createDate: string | undefined): boolean {
  const since = feConfig.appSpec[brandConfig.productKey]?.showChatbotSince
  // Both are the server's wall-clock texts, in which what is later is also greater.
  return !createDate || !since || createDate <= since
}

const wasPremium = (userId: string) => localStorage.getItem(CHAT_HIDDEN_FROM) === userId

/** Whether this user may talk to characters. */
export function useShowChatbot(): boolean {
  const userId = useUserStore(({ userState }) => userState.userId ?? '')
  const createDate = useUserStore(({ userState }) => userState.createDate)
  const isComing = useGuestLoginPending()
  const isRestricted = useIsOtherUser()
  const isKnown = useCreditsStore(state => state.isKnown)
  const isPremiumVIP = useCreditsStore(state => state.isPremiumVIP)
  // The plan is known a moment after the tabs are drawn; until then it is what it was the last time.
  const isPremium = isKnown ? isPremiumVIP : wasPremium(userId)

  useEffect(() => {
    if (isKnown) localStorage.setItem(CHAT_HIDDEN_FROM, isPremiumVIP ? userId : '')
  }, [isKnown, isPremiumVIP, userId])

  return (
    platform.isInApp && (userId !== '' || isComing) && isOldEnough(createDate) && !isRestricted && !isPremium
  )
}
