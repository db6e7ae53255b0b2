/** The page, and whatever lies on top of it, are children of the body. */
const findScreen = (target: EventTarget | null) =>
  [...document.body.children].find(screen => screen.contains(target as Node))

/**
 * A double tap is meant for one screen. Where the first tap opens or closes a popup, the second would press what has
 * come to the same place: Save in a result, or Create below a waiting screen. Answers how to end it.
 */
export function stopStrayTaps(): () => void {
  let tapped: Element | undefined
  function handleClick(event: MouseEvent) {
    const screen = findScreen(event.target)
    // Keys and scripts click without a count.
    if (event.detail === 1) tapped = screen
    else if (event.detail > 1 && screen !== tapped) {
      event.preventDefault()
      event.stopPropagation()
    }
  }
  document.addEventListener('click', handleClick, true)
  return () => document.removeEventListener('click', handleClick, true)
}
