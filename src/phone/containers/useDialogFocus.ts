import { type RefObject, useEffect } from 'react'
import { platform } from '#/foundation/platform/platform'

/** VoiceOver finds a new dialog only once that has been on the screen. */
const VOICE_OVER_MS = 500

/**
 * A new popup takes the focus, unless something in it has taken it already. React Aria's `useDialog` does the same, but
 * looks for a title first: that draws each popup three times, and runs all its effects before anything can be seen.
 */
export function useDialogFocus(dialogRef: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const dialog = dialogRef.current
    if (!dialog || dialog.contains(document.activeElement)) return
    dialog.focus({ preventScroll: true })
    if (!platform.isIos) return

    const timer = setTimeout(() => {
      if (![dialog, document.body].includes(document.activeElement as HTMLElement)) return
      dialog.blur()
      dialog.focus({ preventScroll: true })
    }, VOICE_OVER_MS)
    return () => clearTimeout(timer)
  }, [dialogRef])
}
