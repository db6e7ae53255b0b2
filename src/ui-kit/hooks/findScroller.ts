const SCROLLS = /auto|scroll/

/** The nearest element above that scrolls up and down, or the page itself. */
export function findScroller(element: Element): HTMLElement {
  for (let above = element.parentElement; above; above = above.parentElement) {
    if (above !== document.body && SCROLLS.test(getComputedStyle(above).overflowY)) return above
  }
  return document.documentElement
}

/** What scroll events of the element arrive at: those of the page itself go to the document. */
export const scrollTargetOf = (scroller: HTMLElement): EventTarget =>
  scroller === document.documentElement ? document : scroller
