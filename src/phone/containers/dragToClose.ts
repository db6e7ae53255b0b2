type DragDirection = 'down' | 'left' | 'right'

interface DragOptions {
  /** Covers the screen and carries the states that the styles follow. */
  frame: HTMLElement
  panel: HTMLElement
  mask: HTMLElement | null
  direction: DragDirection
  close: () => void
}

/** A finger may tremble this much before it means something. */
const SLOP_PX = 8
const THROW_SPEED = 0.45
/** Let go beyond this part of its size, a panel closes. */
const CLOSE_SHARE = 0.4
/** The speed is that of the last moments. */
const SPEED_WINDOW_MS = 80

const SCROLLING = /auto|scroll/

/** Lets a finger pull a panel away, catch it while it moves and throw it. Returns its own undo. */
export function dragToClose({ frame, panel, mask, direction, close }: DragOptions): () => void {
  const isVertical = direction === 'down'
  const sign = direction === 'left' ? -1 : 1

  let start: { along: number; across: number } | undefined
  let isDragging = false
  /** How far out the panel was when it was caught. */
  let caughtAt = 0
  let offset = 0
  let trail: { time: number; offset: number }[] = []
  let lockedScrollers: HTMLElement[] = []

  const size = () => (isVertical ? panel.offsetHeight : panel.offsetWidth)
  const pointOf = ({ clientX, clientY }: Touch) =>
    isVertical ? { along: clientY, across: clientX } : { along: clientX * sign, across: clientY }

  /** Where the panel is now, running transitions included. */
  function readOffset(): number {
    const rect = panel.getBoundingClientRect()
    return isVertical ? rect.top - panel.offsetTop : (rect.left - panel.offsetLeft) * sign
  }

  const scrollersAt = (target: EventTarget | null): HTMLElement[] => {
    const found: HTMLElement[] = []
    for (let node = target as HTMLElement | null; node && node !== frame; node = node.parentElement) {
      const { overflowX, overflowY } = getComputedStyle(node)
      const canScroll = isVertical
        ? SCROLLING.test(overflowY) && node.scrollHeight > node.clientHeight
        : SCROLLING.test(overflowX) && node.scrollWidth > node.clientWidth
      if (canScroll) found.push(node)
    }
    return found
  }

  function show(newOffset: number): void {
    offset = Math.max(0, newOffset)
    panel.style.translate = isVertical ? `0 ${offset}px` : `${offset * sign}px 0`
    if (mask) mask.style.opacity = String(1 - offset / size())
  }

  function take(from: number): void {
    isDragging = true
    caughtAt = from
    trail = []
    frame.dataset.dragging = ''
    show(from)
  }

  function handleStart(event: TouchEvent): void {
    if (event.touches.length > 1 || frame.dataset.exiting) return
    start = pointOf(event.touches[0])
    const current = readOffset()
    if (current > 1) {
      take(current)
      return
    }
    const scrollers = scrollersAt(event.target)
    const isAtStart = isVertical && scrollers.every(scroller => scroller.scrollTop <= 0)
    if (scrollers.length > 0 && !isAtStart) start = undefined
    else lockedScrollers = scrollers
  }

  function handleMove(event: TouchEvent): void {
    if (!start) return
    const point = pointOf(event.touches[0])
    const along = point.along - start.along
    if (!isDragging) {
      const across = Math.abs(point.across - start.across)
      if (Math.max(Math.abs(along), across) < SLOP_PX) return
      if (along < across) {
        start = undefined
        return
      }
      start = point
      // Else the content scrolls along when the finger turns back.
      for (const scroller of lockedScrollers) scroller.style.overflow = 'hidden'
      take(0)
      return
    }
    show(caughtAt + along)
    const now = event.timeStamp
    trail = [...trail.filter(({ time }) => now - time < SPEED_WINDOW_MS), { time: now, offset }]
  }

  function handleEnd(event: TouchEvent): void {
    if (event.touches.length > 0) return
    start = undefined
    if (!isDragging) return
    isDragging = false
    for (const scroller of lockedScrollers) scroller.style.overflow = ''
    delete frame.dataset.dragging
    if (mask) mask.style.opacity = ''

    const [first] = trail
    const last = trail.at(-1)
    const speed =
      first && last && last.time > first.time ? (last.offset - first.offset) / (last.time - first.time) : 0
    const isThrown = speed > THROW_SPEED
    const isFarOut = trail.length > 0 && offset > size() * CLOSE_SHARE && speed > -THROW_SPEED
    if (!isThrown && !isFarOut) {
      panel.style.translate = ''
      return
    }
    frame.dataset.thrown = ''
    close()
    // Something inside may want it to stay.
    requestAnimationFrame(() => {
      if (frame.dataset.exiting) return
      delete frame.dataset.thrown
      panel.style.translate = ''
    })
  }

  panel.addEventListener('touchstart', handleStart, { passive: true })
  panel.addEventListener('touchmove', handleMove, { passive: true })
  panel.addEventListener('touchend', handleEnd)
  panel.addEventListener('touchcancel', handleEnd)
  return () => {
    panel.removeEventListener('touchstart', handleStart)
    panel.removeEventListener('touchmove', handleMove)
    panel.removeEventListener('touchend', handleEnd)
    panel.removeEventListener('touchcancel', handleEnd)
  }
}
