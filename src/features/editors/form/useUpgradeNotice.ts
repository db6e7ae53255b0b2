import { useEffect } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'

const loadNotice = () => import('./BuildUpgrade').catch(() => {})

/** Tells creators once what is new in the builder. It comes back until the server knows that they have read it. */
export function useUpgradeNotice(draft: FormDraft): void {
  const isRead = useUserBehaviorStore(state => state.isClosedBuildUpgrade)
  useEffect(() => {
    if (isRead) return
    let isGone = false
    // Somebody new to building reads less.
    const { fetchLevelCount } = useUserBehaviorStore.getState()
    // Nor does it come over somebody who has begun while its code was on its way.
    void Promise.all([fetchLevelCount(), loadNotice()]).then(() => {
      // By then one may be writing or choosing something: that is for another time.
      const isChoosing = document.querySelector('[role=dialog], [role=menu]') !== null
      const hasBegun = draft.getState().edits > 0
      if (!isGone && !isChoosing && !hasBegun) openStack(PopupId.BuildUpgrade, {})
    })
    return () => {
      isGone = true
    }
  }, [isRead])
}
