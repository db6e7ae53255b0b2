import { useEffect, useRef } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { PopupId } from '#/foundation/popupIds'
import { isPopupOpen, openStack, popStack } from '#/navigation/popupStack'
import { screens } from '#/navigation/screens'

/** Tells creators once what is new in the builder. It comes back until the server knows that they have read it. */
export function useUpgradeNotice(): void {
  const isRead = useUserBehaviorStore(state => state.isClosedBuildUpgrade)
  const hasBegun = useRef(false)

  useEffect(() => {
    const pressed = new AbortController()
    const note = ({ target }: Event) => {
      hasBegun.current = true
      pressed.abort()
      const isInside = target instanceof Element && target.closest('[role=dialog]')
      // It is on its way: drawn a moment later, it would take the next keys.
      if (!isInside && isPopupOpen(PopupId.BuildUpgrade)) void popStack(PopupId.BuildUpgrade)
    }
    for (const event of ['pointerdown', 'keydown'])
      document.addEventListener(event, note, { signal: pressed.signal, capture: true })
    return () => pressed.abort()
  }, [])

  useEffect(() => {
    if (isRead) return
    let isGone = false
    // Somebody new to building reads less. Drawn in the moment it opens, it takes no letters from who begins to write.
    const { fetchLevelCount } = useUserBehaviorStore.getState()
    void Promise.all([fetchLevelCount(), screens.preload(PopupId.BuildUpgrade)]).then(() => {
      const isChoosing = document.querySelector('[role=dialog], [role=menu]') !== null
      // Over somebody who is at work already it would take the next keys: that is for another time.
      if (!isGone && !isChoosing && !hasBegun.current) openStack(PopupId.BuildUpgrade, {})
    })
    return () => {
      isGone = true
    }
  }, [isRead])
}
