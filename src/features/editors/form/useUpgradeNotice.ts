import { useEffect } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { PopupId } from '#/foundation/popupIds'
import { isPopupOpen, openStack } from '#/navigation/popupStack'

/** Tells creators once what is new in the builder. It comes back until the server knows that they have read it. */
export function useUpgradeNotice(): void {
  const isRead = useUserBehaviorStore(state => state.isClosedBuildUpgrade)
  useEffect(() => {
    if (!isRead && !isPopupOpen(PopupId.BuildUpgrade)) openStack(PopupId.BuildUpgrade, {})
  }, [isRead])
}
