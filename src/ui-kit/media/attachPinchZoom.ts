const MAX_SCALE = 4
const SPRING_BACK = 'transform 0.2s'
/** A press that moves further is no tap. */
const STILL_PX = 8
/** Turns of a wheel that zoom in by a third or so. A pinch on a touchpad arrives as far smaller ones. */
const WHEEL_PX = 300
const TOUCHPAD_PX = 100

interface Point {
  x: number
  y: number
}

/** Two fingers or a wheel zoom a picture that fills its box, one finger moves it then. Gives back its own undo. */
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

  const fromMiddle = (x: number, y: number): Point => ({
    x: x - picture.offsetWidth / 2,
    y: y - picture.offsetHeight / 2,
  })

  /** Where the middle of all fingers is, and how far they are apart. */
  function readFingers() {
    const points = [...fingers.values()]
    const sum = points.reduce((one, other) => ({ x: one.x + other.x, y: one.y + other.y }))
    const [first, second = first] = points
    return {
      at: fromMiddle(sum.x / points.length, sum.y / points.length),
      spread: Math.hypot(first.x - second.x, first.y - second.y),
    }
  }

  /** What has been at one point is at the other one then. */
  function zoom(factor: number, from: Point, to: Point) {
    const next = Math.min(MAX_SCALE, Math.max(1, scale * factor))
    const shiftOn = (axis: 'x' | 'y') => to[axis] - ((from[axis] - shift[axis]) * next) / scale
    shift = next > 1 ? { x: shiftOn('x'), y: shiftOn('y') } : { x: 0, y: 0 }
    scale = next
  }

  /** No edge of the picture stands within the box. */
  function keepInside() {
    const limitX = (picture.offsetWidth * (scale - 1)) / 2
    const limitY = (picture.offsetHeight * (scale - 1)) / 2
    shift = {
      x: Math.min(limitX, Math.max(-limitX, shift.x)),
      y: Math.min(limitY, Math.max(-limitY, shift.y)),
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
    zoom(before.spread > 0 ? now.spread / before.spread : 1, before.at, now.at)
    place()
  }

  function release({ pointerId }: PointerEvent) {
    if (!fingers.delete(pointerId) || fingers.size > 0) return
    keepInside()
    place(SPRING_BACK)
  }

  function turn(event: WheelEvent) {
    // Else the page behind scrolls, or the browser zooms all of it.
    event.preventDefault()
    const at = fromMiddle(event.clientX, event.clientY)
    zoom(Math.exp(-event.deltaY / (event.ctrlKey ? TOUCHPAD_PX : WHEEL_PX)), at, at)
    keepInside()
    place()
  }

  picture.addEventListener('pointerdown', press, options)
  addEventListener('pointermove', move, options)
  addEventListener('pointerup', release, options)
  addEventListener('pointercancel', release, options)
  picture.addEventListener('wheel', turn, { signal: stop.signal })
  picture.addEventListener('click', event => travel > STILL_PX && event.stopPropagation(), {
    signal: stop.signal,
  })
  return () => stop.abort()
}
