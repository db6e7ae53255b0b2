import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { type Box, type Point, resist, settle } from './layout'

const GLIDE_MS = 350
const KEY_STEP_PX = 16
/** Which way the picture moves below the frame. */
const KEY_STEPS: Record<string, [right: number, down: number] | undefined> = {
  ArrowLeft: [-KEY_STEP_PX, 0],
  ArrowRight: [KEY_STEP_PX, 0],
  ArrowUp: [0, -KEY_STEP_PX],
  ArrowDown: [0, KEY_STEP_PX],
}
const GLIDE = 'cubic-bezier(0.16, 1, 0.3, 1)'

interface Options {
  /** Where the picture is laid out. */
  picture: Box
  /** What it must always cover. */
  frame: Box
  /** Told where it comes to rest, as soon as it is let go. */
  onRest: (position: Point) => void
}

/** Lets a finger, or the arrow keys, move a picture below a frame. Returns its own undo, which puts the picture back. */
export function attachPictureDrag(place: HTMLElement, element: HTMLElement, options: Options): () => void {
  const { picture, frame, onRest } = options
  const stop = new AbortController()
  const { signal } = stop
  let held: { pointer: number; from: Point; at: Point } | undefined
  let position: Point = picture
  let glide: Animation | undefined

  const translateTo = ({ x, y }: Point) => `${x - picture.x}px ${y - picture.y}px`

  /** Where a gliding picture is at this moment. */
  function catchPicture(): Point {
    if (glide?.playState !== 'running') return position
    const [x = 0, y = 0] = getComputedStyle(element).translate.split(' ').map(Number.parseFloat)
    glide.cancel()
    return { x: picture.x + x, y: picture.y + y }
  }

  function begin({ pointerId, clientX, clientY }: PointerEvent) {
    if (held) return
    held = { pointer: pointerId, from: { x: clientX, y: clientY }, at: catchPicture() }
    place.setPointerCapture(pointerId)
  }

  function move({ pointerId, clientX, clientY }: PointerEvent) {
    if (held?.pointer !== pointerId) return
    const { from, at } = held
    place.dataset.moving = 'true'
    position = resist({ x: at.x + clientX - from.x, y: at.y + clientY - from.y }, picture, frame)
    element.style.translate = translateTo(position)
  }

  function end({ pointerId }: PointerEvent) {
    if (held?.pointer !== pointerId) return
    held = undefined
    delete place.dataset.moving
    const rest = settle(position, picture, frame)
    const steps = [{ translate: translateTo(position) }, { translate: translateTo(rest) }]
    element.style.translate = translateTo(rest)
    if (!wantsLessMotion()) glide = element.animate(steps, { duration: GLIDE_MS, easing: GLIDE })
    position = rest
    onRest(rest)
  }

  function step(event: KeyboardEvent) {
    const way = KEY_STEPS[event.key]
    if (!way || held) return
    event.preventDefault()
    const { x, y } = catchPicture()
    position = settle({ x: x + way[0], y: y + way[1] }, picture, frame)
    element.style.translate = translateTo(position)
    onRest(position)
  }

  place.addEventListener('keydown', step, { signal })
  place.addEventListener('pointerdown', begin, { signal })
  place.addEventListener('pointermove', move, { signal })
  place.addEventListener('pointerup', end, { signal })
  place.addEventListener('pointercancel', end, { signal })
  return () => {
    stop.abort()
    glide?.cancel()
    element.style.translate = ''
    delete place.dataset.moving
  }
}
