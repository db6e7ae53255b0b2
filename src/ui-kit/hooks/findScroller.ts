const SCROLLS = /auto|scroll/

/** The nearest element above that scrolls up and down, or the page itself. */
export function findScroller(element: Element): HTMLElement {
  for (let above = element.parentElement; above; above = above.parentElement) {
    if (above !== document.body && SCROLLS.test(getComputedStyle(above).overflowY)) return above
  }
  return document.documentElement
}

/** The scroller of a screen's content where it stands inside: it is then among the first elements. */
export function findInnerScroller(element: Element): HTMLElement | undefined {
  for (let inner = element.firstElementChild; inner; inner = inner.firstElementChild) {
    // A row that scrolls sideways counts as scrolling both ways until one looks at its height.
    const runsOver = inner.scrollHeight > inner.clientHeight
    if (runsOver && SCROLLS.test(getComputedStyle(inner).overflowY)) return inner as HTMLElement
  }
}

/** What scroll events of the element arrive at: those of the page itself go to the document. */
export const scrollTargetOf = (scroller: HTMLElement): EventTarget =>
  scroller === document.documentElement ? document : scroller
