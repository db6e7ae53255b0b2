import { useEffect } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'

/** Tells creators once what is new in the builder. It comes back until the server knows that they have read it. */
export function useUpgradeNotice(draft: FormDraft): void {
  const isRead = useUserBehaviorStore(state => state.isClosedBuildUpgrade)
  useEffect(() => {
    // The server may say so late. Whoever is writing or choosing something by then reads it another time.
    const isChoosing = document.querySelector('[role=dialog], [role=menu]') !== null
    const hasBegun = draft.getState().edits > 0
    if (!isRead && !isChoosing && !hasBegun) openStack(PopupId.BuildUpgrade, {})
  }, [isRead])
}
