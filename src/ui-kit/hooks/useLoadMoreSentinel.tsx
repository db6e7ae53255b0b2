import { type ReactElement, useEffect, useEffectEvent } from 'react'
import { useInView } from './useInView'

/** An empty element for the end of a list, and whether it can be seen. */
export function useSentinelVisible(): { viewEl: ReactElement; visible: boolean } {
  const [ref, visible] = useInView()
  return { viewEl: <div ref={ref} aria-hidden />, visible }
}

/** An element for the end of a list; the callback runs each time it comes into view. */
export function useLoadMoreSentinel(onVisible: () => void, isEnabled: boolean): ReactElement | null {
  const { viewEl, visible } = useSentinelVisible()
  const tell = useEffectEvent(onVisible)
  useEffect(() => {
    if (visible && isEnabled) tell()
  }, [visible, isEnabled])
  return isEnabled ? viewEl : null
}
