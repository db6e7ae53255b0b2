import { type RefObject, useEffect, useEffectEvent } from 'react'

/** Calls back at a press anywhere else on the page; questions that lie above it don't count. */
export function usePressOutside(
  ref: RefObject<HTMLElement | null>,
  isEnabled: boolean,
  onPress: () => void,
): void {
  const leave = useEffectEvent(onPress)
  useEffect(() => {
    if (!isEnabled) return
    const stop = new AbortController()
    document.addEventListener(
      'pointerdown',
      ({ target }) => {
        const isInDialog = target instanceof Element && target.closest('dialog')
        if (!isInDialog && !ref.current?.contains(target as Node)) leave()
      },
      { capture: true, signal: stop.signal },
    )
    return () => stop.abort()
  }, [ref, isEnabled])
}
