const REPEAT_MS = 500
const SAME_PLACE_PX = 20

/** The page, and whatever lies on top of it, are children of the body. */
const findScreen = (target: EventTarget | null) =>
  [...document.body.children].find(screen => screen.contains(target as Node))

/**
 * Quick taps in one place are meant for one screen. Where the first opens or closes a popup, the next would press what
 * has come to the same place: Save in a result, the terms in a paywall, or Create below a waiting screen. Answers how
 * to end it.
 */
export function stopStrayTaps(): () => void {
  let tapped: Element | undefined
  let present: Element[] = []
  let last = { time: -REPEAT_MS, x: 0, y: 0 }

  function handleClick(event: MouseEvent) {
    const { detail, timeStamp: time, clientX: x, clientY: y } = event
    // Keys and scripts click without a count.
    if (detail === 0) return
    const screen = findScreen(event.target)
    const isRepeated = time - last.time < REPEAT_MS && Math.hypot(x - last.x, y - last.y) < SAME_PLACE_PX
    last = { time, x, y }
    // Browsers count the quickest ones only, and begin anew after the third.
    const hasComeBetween = isRepeated && screen !== undefined && !present.includes(screen)
    if (detail === 1 && !hasComeBetween) {
      tapped = screen
      present = [...document.body.children]
    } else if (screen !== tapped) {
      event.preventDefault()
      event.stopPropagation()
    }
  }
  document.addEventListener('click', handleClick, true)
  return () => document.removeEventListener('click', handleClick, true)
}
