import { useEffect } from 'react'

/** Tells whether a popover is open, so that one press of Escape closes only the popover and not what lies behind it. */
export const triggerPopupFlags = { triggerOpen: false }

/** For popovers. */
export function useTriggerPopupFlag(isOpen: boolean): void {
  useEffect(() => {
    if (!isOpen) return
    // Later than the key press that closes the popover: others still see it as open while they handle that press.
    const tellOthers = (triggerOpen: boolean) =>
      setTimeout(() => Object.assign(triggerPopupFlags, { triggerOpen }))
    tellOthers(true)
    return () => void tellOthers(false)
  }, [isOpen])
}
