import { useEffect, useEffectEvent } from 'react'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { usePopupStackStore } from './usePopupStackStore'

/**
 * Asks the content of a popup before the popup closes, by whatever way. The executor calls `allow` to let it
 * close and `refuse` to keep it open; the next attempt asks again.
 */
export function useDisableBackRule(executor: (allow: () => void, refuse: () => void) => void): void {
  const popupKey = useInPopup()
  const ask = useEffectEvent(executor)
  useEffect(() => {
    if (typeof popupKey !== 'string') return
    const guard = () => new Promise<void>((allow, refuse) => ask(allow, refuse))
    usePopupStackStore.setState(({ disableBackRules }) => ({
      disableBackRules: { ...disableBackRules, [popupKey]: guard },
    }))
    return () =>
      usePopupStackStore.setState(({ disableBackRules: { [popupKey]: _, ...others } }) => ({
        disableBackRules: others,
      }))
  }, [popupKey])
}
