import { useEffect } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'

/** Tells creators once what is new in the builder. It comes back until the server knows that they have read it. */
export function useUpgradeNotice(): void {
  const isRead = useUserBehaviorStore(state => state.isClosedBuildUpgrade)
  useEffect(() => {
    // The server may say so late. Whoever is choosing something by then reads it another time.
    const isChoosing = document.querySelector('[role=dialog], [role=menu]') !== null
    if (!isRead && !isChoosing) openStack(PopupId.BuildUpgrade, {})
  }, [isRead])
}
