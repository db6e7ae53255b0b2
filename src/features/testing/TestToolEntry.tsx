/*
 * Draws a floating button that tells a tap from a drag. Pressing notes where the pointer and the
 * button are, moving shifts the button from there, and releasing sends it to a side and stores
 * that place. The click comes after the release and opens the tool only if nothing was dragged, so
 * the drag flag has to outlive the release.
 */
import { type PointerEvent, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { PopupId } from '#/foundation/popupIds'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { openStack, usePopupStackStore } from '#/navigation/popupStack'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { keepOnScreen, type Point, readPlace, snapToSide } from './placeEntry'
import { say } from './say'
import styles from './TestTool.module.css'

/** Moved further, a press was no tap. */
const TAP_PX = 3

/** A button that floats over everything. It can be dragged to either side, and opens the test tool. */
export function TestToolEntry() {
  // Selects a boolean, so other changes of the stack do not make the button draw again.
  const isOpen = usePopupStackStore(({ stack }) => stack.some(({ id }) => id === PopupId.TestTool))
  const [place, setPlace] = useState(() => readPlace(localStorage.getItem(STORAGE_KEYS.TEST_TOOL_ENTRY_POS)))
  const press = useRef<{ pointer: Point; place: Point }>(undefined)
  const isDragged = useRef(false)

  function begin({ currentTarget, pointerId, clientX: x, clientY: y }: PointerEvent) {
    // Capture keeps move and release events coming to the button even when a fast pointer leaves
    // it.
    currentTarget.setPointerCapture(pointerId)
    press.current = { pointer: { x, y }, place }
    isDragged.current = false
  }

  function move({ clientX, clientY }: PointerEvent) {
    if (!press.current) return
    const { pointer, place } = press.current
    const [x, y] = [clientX - pointer.x, clientY - pointer.y]
    // Either axis can turn a press into a drag: 3 px is still a tap, 4 px is not. `||=` keeps it a
    // drag even if the pointer returns to where it began.
    isDragged.current ||= Math.max(Math.abs(x), Math.abs(y)) > TAP_PX
    if (isDragged.current) setPlace(keepOnScreen({ x: place.x + x, y: place.y + y }))
  }

  function end() {
    // Cleared after a tap too; otherwise a mouse that merely hovers over the button would go on
    // moving it.
    press.current = undefined
    if (!isDragged.current) return
    const side = snapToSide(place)
    setPlace(side)
    keepText(localStorage, STORAGE_KEYS.TEST_TOOL_ENTRY_POS, JSON.stringify(side))
  }

  if (isOpen) return null
  return createPortal(
    <button
      type="button"
      data-react-aria-top-layer="true"
      aria-label={say('title')}
      className={styles.entry}
      style={{ transform: `translate(${place.x}px, ${place.y}px)` }}
      onPointerDown={begin}
      onPointerMove={move}
      onPointerUp={end}
      onPointerCancel={end}
      onClick={() => {
        if (!isDragged.current) openStack(PopupId.TestTool)
        // Reset after the click that ends a drag, because a click from the keyboard brings no
        // pointer press to reset the flag and would be ignored.
        isDragged.current = false
      }}
    >
      <SvgIcon icon="base-control" size={20} />
    </button>,
    document.body,
  )
}
