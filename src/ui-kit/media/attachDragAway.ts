const LONG_PRESS_MS = 300
/** A press that moves further is a drag. */
const STILL_PX = 10
const AWAY_PX = 200
const SPRING_BACK = '0.3s'

interface Options {
  onLongPress: () => void
  /** The finger has let go far from where it began. */
  onAway: () => void
}

/**
 * Lets a finger drag a picture about; the ground behind it grows lighter on the way. Gives back its own undo.
 */
export function attachDragAway(picture: HTMLElement, ground: HTMLElement, { onLongPress, onAway }: Options) {
  const stop = new AbortController()
  const options = { passive: true, signal: stop.signal }
  let start: Touch | undefined
  let distance = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  function place(transform: string, opacity: string, duration: string) {
    picture.style.transition = duration && `transform ${duration}`
    ground.style.transition = duration && `opacity ${duration}`
    picture.style.transform = transform
    ground.style.opacity = opacity
  }

  function begin({ touches }: TouchEvent) {
    clearTimeout(timer)
    // A second finger changes nothing.
    if (touches.length > 1) return
    start = touches[0]
    distance = 0
    timer = setTimeout(() => {
      if (distance < STILL_PX) onLongPress()
    }, LONG_PRESS_MS)
  }

  function move({ touches }: TouchEvent) {
    if (!start) return
    const x = touches[0].clientX - start.clientX
    const y = touches[0].clientY - start.clientY
    distance = Math.hypot(x, y)
    const share = Math.max(1 - distance / 1000, 0.5)
    place(`translate(${x}px, ${y}px) scale(${share})`, String(share), '')
  }

  function end() {
    clearTimeout(timer)
    if (!start) return
    start = undefined
    if (distance > AWAY_PX) onAway()
    else if (distance > 0) place('', '', SPRING_BACK)
  }

  picture.addEventListener('touchstart', begin, options)
  picture.addEventListener('touchmove', move, options)
  picture.addEventListener('touchend', end, options)
  picture.addEventListener('touchcancel', end, options)
  return () => {
    clearTimeout(timer)
    stop.abort()
  }
}
