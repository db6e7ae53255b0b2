import styles from './PromptEditor.module.css'

interface ChipGestures {
  onPress: (chip: HTMLElement) => void
  /** The chip was let go over another place among the words. */
  onDrop: (chip: HTMLElement, place: Range) => void
}

/** A finger may tremble this much before it means something. */
const SLOP_PX = 8
/** So much above the finger the chip can be seen. */
const LIFT_PX = 28

/** Lets the chips in a box be pressed, and dragged to another place. Returns its own undo. */
export function holdChips(box: HTMLElement, { onPress, onDrop }: ChipGestures): () => void {
  const listening = new AbortController()
  const { signal } = listening
  let endDrag = () => {}

  function start(event: PointerEvent) {
    const chip = chipOf(event)
    if (!chip || !event.isPrimary || event.button > 0) return
    const drag = new AbortController()
    const from = { x: event.clientX, y: event.clientY }
    let ghost: HTMLElement | undefined
    let place: Range | undefined
    const marker = document.createElement('i')
    marker.className = styles.marker

    function move({ clientX, clientY }: PointerEvent) {
      if (!chip) return
      const x = clientX - from.x
      const y = clientY - from.y
      if (!ghost) {
        if (Math.hypot(x, y) < SLOP_PX) return
        ghost = liftChip(chip)
        document.body.append(ghost, marker)
      }
      ghost.style.transform = `translate(${x}px, ${y - LIFT_PX}px)`
      place = rangeAt(box, clientX, clientY - LIFT_PX)
      const rect = place && caretRect(place)
      marker.hidden = !rect
      if (rect) {
        marker.style.height = `${rect.height}px`
        marker.style.transform = `translate(${rect.x}px, ${rect.y}px)`
      }
    }

    endDrag = () => {
      drag.abort()
      ghost?.remove()
      marker.remove()
      delete chip.dataset.lifted
    }

    function end({ type }: PointerEvent) {
      const isDragged = ghost !== undefined
      endDrag()
      if (!chip || type === 'pointercancel') return
      if (!isDragged) onPress(chip)
      else if (place) onDrop(chip, place)
    }

    chip.setPointerCapture(event.pointerId)
    const options = { signal: drag.signal }
    chip.addEventListener('pointermove', move, options)
    chip.addEventListener('pointerup', end, options)
    chip.addEventListener('pointercancel', end, options)
  }

  function pressKey(event: KeyboardEvent) {
    const chip = chipOf(event)
    if (!chip || (event.key !== 'Enter' && event.key !== ' ')) return
    event.preventDefault()
    event.stopPropagation()
    onPress(chip)
  }

  box.addEventListener('pointerdown', start, { signal })
  // The caret stays where it is, and the keyboard with it.
  box.addEventListener('mousedown', event => chipOf(event) && event.preventDefault(), { signal })
  // A finger on a chip moves the chip, not the page. `touch-action` does not hold for what stands in a line.
  const holdPage = (event: TouchEvent) => chipOf(event) && event.cancelable && event.preventDefault()
  box.addEventListener('touchmove', holdPage, { signal, passive: false })
  box.addEventListener('keydown', pressKey, { signal, capture: true })
  return () => {
    endDrag()
    listening.abort()
  }
}

/** Buttons in a chip do something of their own. */
function chipOf({ target }: Event): HTMLElement | null | undefined {
  const pressed = target as Element | null
  return pressed?.closest?.('[data-chip-tool]') ? undefined : pressed?.closest?.('[data-input]')
}

function liftChip(chip: HTMLElement): HTMLElement {
  const ghost = chip.cloneNode(true) as HTMLElement
  const { x, y, width } = chip.getBoundingClientRect()
  ghost.classList.add(styles.ghost)
  Object.assign(ghost.style, { left: `${x}px`, top: `${y}px`, width: `${width}px` })
  chip.dataset.lifted = ''
  return ghost
}

/** The place between two letters at a point of the page. */
function rangeAt(box: HTMLElement, x: number, y: number): Range | undefined {
  const range = document.createRange()
  if ('caretPositionFromPoint' in document) {
    const position = document.caretPositionFromPoint(x, y)
    if (position) range.setStart(position.offsetNode, position.offset)
  } else {
    const found = (document as Document).caretRangeFromPoint(x, y)
    if (found) range.setStart(found.startContainer, found.startOffset)
  }
  range.collapse(true)
  const { startContainer } = range
  const isAmongWords = box.contains(startContainer) && !startContainer.parentElement?.closest('[data-input]')
  return isAmongWords ? range : undefined
}

/** An empty range between two elements has no place on the page: then that of the one before it says where it is. */
function caretRect(range: Range): { x: number; y: number; height: number } | undefined {
  const [rect] = range.getClientRects()
  if (rect) return rect
  const { startContainer, startOffset } = range
  const before = startContainer.childNodes[startOffset - 1]
  if (!(before instanceof Element)) return undefined
  const { right, y, height } = before.getBoundingClientRect()
  return { x: right, y, height }
}
