/*
 * Listens for the window's `online` event from mount to unmount and runs the latest render's
 * callback.
 */
import { useEffect, useEffectEvent } from 'react'

/** Runs when the connection is back. */
export function useOnline(callback: () => void): void {
  const run = useEffectEvent(callback)
  useEffect(() => {
    const handleOnline = () => run()
    window.addEventListener('online', handleOnline)
    return () => window.removeEventListener('online', handleOnline)
  }, [])
}
