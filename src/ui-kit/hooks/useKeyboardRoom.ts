import { type RefObject, useEffect, useState } from 'react'
import { useKeyboardOffset } from './useKeyboardOffset'

/** Of the window, as on-screen keyboards usually take. */
const USUAL_SHARE = 0.38
/** Where there are real keys, none has come by then. */
const ARRIVAL_MS = 700

/**
 * The room that a sheet with a focused field leaves at its end for the on-screen keyboard. It is there before the
 * keyboard: a browser pushes the page up when a field that has the focus would be covered.
 */
export function useKeyboardRoom(fieldRef: RefObject<HTMLElement | null>): number {
  const { bottom, enable, focus: isShown } = useKeyboardOffset(fieldRef)
  const [isExpected, setIsExpected] = useState(true)

  useEffect(() => {
    if (isShown) setIsExpected(false)
    const timer = setTimeout(() => setIsExpected(false), ARRIVAL_MS)
    return () => clearTimeout(timer)
  }, [isShown])

  return enable && isExpected && !isShown ? Math.round(window.innerHeight * USUAL_SHARE) : Math.max(0, bottom)
}
