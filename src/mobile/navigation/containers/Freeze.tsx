import { type ReactNode, Suspense, use } from 'react'

const NEVER = new Promise<never>(() => {})

function Content({ isFrozen, children }: { isFrozen: boolean; children: ReactNode }) {
  if (isFrozen) use(NEVER)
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
