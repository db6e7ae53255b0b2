import { smoothScroll } from '#/foundation/platform/wantsLessMotion'

/** Brings a child to the middle of its row, and leaves the page around the row where it is. */
export function scrollToMiddle(row: Element, child: Element): void {
  const [space, box] = [row.getBoundingClientRect(), child.getBoundingClientRect()]
  row.scrollBy({ left: box.x + box.width / 2 - (space.x + space.width / 2), behavior: smoothScroll() })
}
