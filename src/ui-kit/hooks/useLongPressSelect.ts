/*
 * Turns a held press into select mode and tells later taps apart from that press. Capture
 * listeners on the container note where a press starts and cancel the timer once the pointer
 * travels too far, while the item's own handlers start the timer and decide on release which
 * callback runs. Both sides share one mutable `press` record. The container has to be mounted
 * along with the hook, since its listeners attach once.
 */
import { type PointerEvent, type RefObject, useEffect, useRef, useState } from 'react'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'

const MAX_SELECTED = 50
/** A press that moves further is a scroll. */
const STILL_PX = 5

interface LongPressSelect {
  /** Select mode is on. */
  deleteEnable: boolean
  selects: Id[]
  selectMap: Record<Id, true>
  /** Goes to the element that holds all items. */
  containerRef: RefObject<HTMLDivElement | null>
  /** More than fifty are refused with a toast. */
  setSelects: (ids: Id[]) => void
  setDeleteEnable: (isOn: boolean) => void
  handlePointerDown: (event: PointerEvent, onLongPress?: (event: PointerEvent) => void) => void
  handlePointerUp: (onClickInSelectMode?: () => void, onClick?: () => void) => void
}

/** Lets a long press on an item start selecting several. */
export function useLongPressSelect(delayMs = 1000): LongPressSelect {
  const containerRef = useRef<HTMLDivElement>(null)
  // Changed in place, not replaced: the effect below holds on to this very object, and a new one
  // would leave its listeners with an old timer and position.
  const press = useRef({ x: 0, y: 0, isClick: false, timer: 0 })
  const [deleteEnable, setIsSelecting] = useState(false)
  const [selects, setSelected] = useState<Id[]>([])
  const [selectMap, setSelectMap] = useState<Record<Id, true>>({})

  useEffect(() => {
    const container = containerRef.current
    const gesture = press.current
    const stop = new AbortController()
    const options = { capture: true, passive: true, signal: stop.signal }
    const cancel = () => clearTimeout(gesture.timer)
    container?.addEventListener(
      'pointerdown',
      ({ clientX, clientY }) => {
        // Capture runs before the item's own handler, so an old timer is gone before the new one
        // starts.
        cancel()
        Object.assign(gesture, { x: clientX, y: clientY })
      },
      options,
    )
    container?.addEventListener(
      'pointermove',
      ({ clientX, clientY }) => {
        if (Math.hypot(clientX - gesture.x, clientY - gesture.y) > STILL_PX) cancel()
      },
      options,
    )
    // The browser takes over to scroll.
    container?.addEventListener('pointercancel', cancel, options)
    return () => {
      stop.abort()
      cancel()
    }
  }, [])

  function setSelects(ids: Id[]) {
    // Exactly 50 ids pass; with 51 the earlier selection stays as it was.
    if (ids.length > MAX_SELECTED) {
      Toast.error(i18n.get('BatchDelete_ReachLimit_Toast'))
      return
    }
    setSelected(ids)
    setSelectMap(Object.fromEntries(ids.map(id => [id, true])))
  }

  function setDeleteEnable(isOn: boolean) {
    setIsSelecting(isOn)
    if (!isOn) setSelectMap({})
  }

  function handlePointerDown(event: PointerEvent, onLongPress?: (event: PointerEvent) => void) {
    event.preventDefault()
    event.stopPropagation()
    const gesture = press.current
    gesture.isClick = true
    if (deleteEnable) return
    gesture.timer = window.setTimeout(() => {
      // Select mode is on by the time the finger lifts, so `handlePointerUp` takes its second
      // branch; the cleared flag keeps that release from counting as a tap on the item.
      gesture.isClick = false
      setIsSelecting(true)
      onLongPress?.(event)
    }, delayMs)
  }

  function handlePointerUp(onClickInSelectMode?: () => void, onClick?: () => void) {
    clearTimeout(press.current.timer)
    if (!deleteEnable) onClick?.()
    else if (press.current.isClick) onClickInSelectMode?.()
  }

  return {
    deleteEnable,
    selects,
    selectMap,
    containerRef,
    setSelects,
    setDeleteEnable,
    handlePointerDown,
    handlePointerUp,
  }
}
