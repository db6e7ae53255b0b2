import { useEffect, useEffectEvent } from 'react'
import { useOnline } from './useOnline'

const failed = new Set<() => void>()

/**
 * Says that something did not load. It is tried again when the connection is back, and whenever somebody tries another
 * thing that failed: answers what their press does.
 */
export function useRetry(onRetry: () => void): () => void {
  useOnline(onRetry)
  const retry = useEffectEvent(onRetry)
  useEffect(() => {
    const run = () => retry()
    failed.add(run)
    return () => void failed.delete(run)
  }, [])
  return tryAllAgain
}

function tryAllAgain(): void {
  for (const run of [...failed]) run()
}
