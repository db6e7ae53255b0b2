import { type ReactNode, Suspense, use } from 'react'
import { markFulfilled } from '#/ui-kit/lazy/markFulfilled'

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
