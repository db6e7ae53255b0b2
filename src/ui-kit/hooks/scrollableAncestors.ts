import { ElementId } from '#/foundation/markers'

const SCROLLING = /hidden|scroll|clip|auto/

/** Everything above the element that may scroll it, up to the page's own container. */
export function scrollableAncestors(element: Element): Element[] {
  const found: Element[] = []
  for (
    let above = element.parentElement;
    above && above.id !== ElementId.pageContainer;
    above = above.parentElement
  ) {
    const { overflow, overflowX, overflowY } = getComputedStyle(above)
    if (SCROLLING.test(`${overflow} ${overflowX} ${overflowY}`)) found.push(above)
  }
  return found
}
