import { type ReactNode, Suspense, use, useLayoutEffect, useRef } from 'react'
import { markFulfilled } from './markFulfilled'

const NEVER = new Promise<void>(() => {})
const NOW = markFulfilled(Promise.resolve(), undefined)

function Content({ isFrozen, children }: { isFrozen: boolean; children: ReactNode }) {
  use(isFrozen ? NEVER : NOW)
  return children
}

/**
 * Hides a screen without drawing it any more; state, scroll position and effects stay as they are. Subscriptions
 * in it belong into `useEffect`: layout effects end meanwhile.
 */
export function Freeze({ isFrozen, children }: { isFrozen: boolean; children: ReactNode }) {
  return (
    <Suspense fallback={null}>
      <Content isFrozen={isFrozen}>{children}</Content>
    </Suspense>
  )
}

/**
 * The popup's own box loses its scroll position while its content is hidden. Layout effects end just before that
 * and begin again when the content is back.
 */
export function KeepScroll() {
  const ref = useRef<HTMLSpanElement>(null)
  const scrollTop = useRef(0)

  useLayoutEffect(() => {
    const panel = ref.current?.closest('[data-popup-panel]')
    if (!panel) return
    if (scrollTop.current > 0) panel.scrollTop = scrollTop.current
    return () => {
      scrollTop.current = panel.scrollTop
    }
  }, [])

  return <span ref={ref} hidden />
}
