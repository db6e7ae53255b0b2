import { type ReactNode, useDeferredValue } from 'react'

/**
 * Draws a large part of the screen for the first time: a little at a time, and then it appears whole. A tap is answered
 * before that, by the placeholder.
 */
export function InSmallSteps({ placeholder, children }: { placeholder?: ReactNode; children: ReactNode }) {
  const isDue = useDeferredValue(true, false)
  return isDue ? children : placeholder
}
