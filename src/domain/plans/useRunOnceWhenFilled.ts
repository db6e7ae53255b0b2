import { useLayoutEffect, useRef } from 'react'

/** Runs the action when the list first has entries, and never again for this view. */
export function useRunOnceWhenFilled(action: () => void, list: readonly unknown[]): void {
  const hasRun = useRef(false)
  const isFilled = list.length > 0
  useLayoutEffect(() => {
    if (!isFilled || hasRun.current) return
    hasRun.current = true
    action()
  }, [isFilled])
}
