/*
 * Keeps whether the panel is raised and passes the pulling to attachPanelDrag, whose settled
 * answer becomes the new state.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { attachPanelDrag } from './attachPanelDrag'

/** A panel that has two heights and follows the finger between them. */
export function useRisingPanel() {
  const pageRef = useRef<HTMLDivElement>(null)
  const panelRef = useRef<HTMLElement>(null)
  const [isRaised, setIsRaised] = useState(false)
  // The listeners are attached once, so they must ask for the current state; a plain closure would
  // keep answering false.
  const readRaised = useEffectEvent(() => isRaised)

  useEffect(() => {
    const [page, panel] = [pageRef.current, panelRef.current]
    if (!page || !panel) return
    return attachPanelDrag(page, panel, { isRaised: () => readRaised(), onSettle: setIsRaised })
  }, [])

  return { pageRef, panelRef, isRaised, raise: () => setIsRaised(true) }
}
