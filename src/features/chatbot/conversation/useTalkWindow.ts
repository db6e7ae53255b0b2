import { type RefObject, useEffect, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react'
import type { Id } from '#/foundation/api/records/common'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import { ColumnLayout } from '#/ui-kit/lists/ColumnLayout'
import type { ChatMessage } from '../model/ChatMessage'

const GAP_PX = 8
/** Drawn above and below what can be seen. */
const MARGIN_PX = 1200

export interface TalkRow {
  /** Stays when the server gives the message another id. */
  id: Id
  message: ChatMessage
}

const rows = new WeakMap<ChatMessage, TalkRow>()

/** The same message always gives the same row: the layout knows it by that. */
function rowOf(message: ChatMessage): TalkRow {
  const known = rows.get(message)
  if (known) return known
  const row = { id: message.firstId ?? message.id, message }
  rows.set(message, row)
  return row
}

/**
 * Which messages of a conversation are to be drawn. All places count from the newest end upwards: older messages move
 * nothing when they are added or measured, and newer ones only what is not being read.
 */
export function useTalkWindow(
  messages: ChatMessage[],
  scrollRef: RefObject<HTMLElement | null>,
  isReading: boolean,
) {
  const items = messages.map(rowOf)
  const [layout] = useState(() => {
    const newLayout = new ColumnLayout<TalkRow>()
    newLayout.look(0, innerHeight, MARGIN_PX)
    newLayout.arrange({ items, gap: GAP_PX })
    return newLayout
  })
  const drawn = useSyncExternalStore(layout.subscribe, layout.getWindow)
  const anchor = useRef<{ key: string; top: number }>(undefined)
  const isReturning = useRef(false)

  useLayoutEffect(() => layout.arrange({ items, gap: GAP_PX }), [layout, items])

  useEffect(() => {
    const scroller = scrollRef.current
    if (!scroller) return
    function follow() {
      if (!scroller?.clientHeight) return
      const bottom = Math.abs(scroller.scrollTop)
      layout.look(bottom, bottom + scroller.clientHeight, MARGIN_PX)
      const lowest = layout.getWindow().cells.find(({ top }) => top >= bottom)
      anchor.current = lowest && { key: lowest.key, top: lowest.top }
      if (bottom < 1) isReturning.current = false
    }
    function stay() {
      isReturning.current = false
    }
    follow()
    const stop = new AbortController()
    const options = { passive: true, signal: stop.signal }
    scroller.addEventListener('scroll', follow, options)
    for (const type of ['pointerdown', 'wheel', 'keydown']) scroller.addEventListener(type, stay, options)
    const stopObserving = observeSize(scroller, follow)
    return () => {
      stop.abort()
      stopObserving()
    }
  }, [layout, scrollRef])

  // What is being read stays where it is, whatever comes or grows below it.
  useLayoutEffect(() => {
    const scroller = scrollRef.current
    const held = anchor.current
    const top = drawn.cells.find(({ key }) => key === held?.key)?.top
    if (!scroller || !held || top === undefined || top === held.top) return
    // Setting the position would end the way back to the newest message.
    if (isReading && !isReturning.current) scroller.scrollTop -= top - held.top
    anchor.current = { key: held.key, top }
  }, [drawn, scrollRef, isReading])

  function goToNewest() {
    const scroller = scrollRef.current
    if (!scroller) return
    isReturning.current = Math.abs(scroller.scrollTop) >= 1
    // From far up, only the end of the way is shown.
    const start = Math.max(scroller.scrollTop, -2 * scroller.clientHeight)
    if (start !== scroller.scrollTop) scroller.scrollTo({ top: start, behavior: 'instant' })
    scroller.scrollTo({ top: 0, behavior: smoothScroll() })
  }

  return { layout, drawn, goToNewest }
}
