const MAX_SCALE = 4
const SPRING_BACK = 'transform 0.2s'
/** A press that moves further is no tap. */
const STILL_PX = 8

interface Point {
  x: number
  y: number
}

/** Two fingers zoom a picture that fills its box, one moves it while it is zoomed. Gives back its own undo. */
export function attachPinchZoom(picture: HTMLElement): () => void {
  const stop = new AbortController()
  const options = { passive: true, signal: stop.signal }
  const fingers = new Map<number, Point>()
  let scale = 1
  let shift: Point = { x: 0, y: 0 }
  let travel = 0

  function place(transition = '') {
    picture.style.transition = transition
    picture.style.transform = scale > 1 ? `translate(${shift.x}px, ${shift.y}px) scale(${scale})` : ''
  }

  /** The middle of all fingers, from the middle of the box, and how far they are apart. */
  function readFingers() {
    const points = [...fingers.values()]
    const sum = points.reduce((one, other) => ({ x: one.x + other.x, y: one.y + other.y }))
    const [first, second = first] = points
    return {
      x: sum.x / points.length - picture.offsetWidth / 2,
      y: sum.y / points.length - picture.offsetHeight / 2,
      spread: Math.hypot(first.x - second.x, first.y - second.y),
    }
  }

  function press({ pointerId, clientX, clientY }: PointerEvent) {
    if (fingers.size === 0) travel = 0
    fingers.set(pointerId, { x: clientX, y: clientY })
  }

  function move({ pointerId, clientX, clientY }: PointerEvent) {
    const finger = fingers.get(pointerId)
    if (!finger) return
    const before = readFingers()
    travel += Math.hypot(clientX - finger.x, clientY - finger.y)
    fingers.set(pointerId, { x: clientX, y: clientY })
    const now = readFingers()
    const wanted = before.spread > 0 ? (scale * now.spread) / before.spread : scale
    const next = Math.min(MAX_SCALE, Math.max(1, wanted))
    // What lies between the fingers stays there.
    const shiftOn = (axis: 'x' | 'y') => now[axis] - ((before[axis] - shift[axis]) * next) / scale
    shift = next > 1 ? { x: shiftOn('x'), y: shiftOn('y') } : { x: 0, y: 0 }
    scale = next
    place()
  }

  function release({ pointerId }: PointerEvent) {
    if (!fingers.delete(pointerId) || fingers.size > 0) return
    const limitX = (picture.offsetWidth * (scale - 1)) / 2
    const limitY = (picture.offsetHeight * (scale - 1)) / 2
    shift = {
      x: Math.min(limitX, Math.max(-limitX, shift.x)),
      y: Math.min(limitY, Math.max(-limitY, shift.y)),
    }
    place(SPRING_BACK)
  }

  picture.addEventListener('pointerdown', press, options)
  addEventListener('pointermove', move, options)
  addEventListener('pointerup', release, options)
  addEventListener('pointercancel', release, options)
  picture.addEventListener('click', event => travel > STILL_PX && event.stopPropagation(), {
    signal: stop.signal,
  })
  return () => stop.abort()
}
