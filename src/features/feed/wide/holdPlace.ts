/** Cards are measured once they are drawn, and find their places some frames after that. */
const SETTLING_FRAMES = 20

const distanceToCorner = ({ left, top }: DOMRect) => Math.hypot(left, top)

function findNearest(scroller: HTMLElement): Element | undefined {
  const cards = [...scroller.querySelectorAll('article')].flatMap(card => {
    const box = card.getBoundingClientRect()
    const isInView = box.width > 0 && box.bottom > 0 && box.top < innerHeight
    return isInView ? [{ card, distance: distanceToCorner(box) }] : []
  })
  return cards.sort((a, b) => a.distance - b.distance)[0]?.card
}

/** The card nearest to the window's upper left corner stays there, although all of them are about to change. */
export function holdPlace(scroller: HTMLElement | null): void {
  const card = scroller && findNearest(scroller)
  if (!card) return
  const { top } = card.getBoundingClientRect()
  let framesLeft = SETTLING_FRAMES
  const follow = () => {
    if (framesLeft <= 0 || !card.isConnected) return
    const { scrollTop } = scroller
    scroller.scrollBy({ top: card.getBoundingClientRect().top - top, behavior: 'instant' })
    framesLeft = scroller.scrollTop === scrollTop ? framesLeft - 1 : SETTLING_FRAMES
    requestAnimationFrame(follow)
  }
  // Whoever scrolls on is not held back.
  const leave = () => {
    framesLeft = 0
  }
  for (const type of ['wheel', 'keydown'])
    addEventListener(type, leave, { capture: true, passive: true, once: true })
  requestAnimationFrame(follow)
}
