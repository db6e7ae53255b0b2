import { useEffect, useEffectEvent } from 'react'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { type BackGuard, usePopupStackStore } from './popupStack'

function setGuard(popupKey: string, guard?: BackGuard): void {
  usePopupStackStore.setState(({ disableBackRules }) => {
    const { [popupKey]: _, ...others } = disableBackRules
    return { disableBackRules: guard ? { ...others, [popupKey]: guard } : others }
  })
}

/**
 * Asks the content of a popup before the popup closes, by whatever way. The executor calls `allow` to let it
 * close and `refuse` to keep it open; the next attempt asks again.
 */
export function useDisableBackRule(executor: (allow: () => void, refuse: () => void) => void): void {
  const popupKey = useInPopup()
  const ask = useEffectEvent(executor)
  useEffect(() => {
    if (typeof popupKey !== 'string') return
    setGuard(popupKey, () => new Promise<void>((allow, refuse) => ask(allow, refuse)))
    return () => setGuard(popupKey)
  }, [popupKey])
}
