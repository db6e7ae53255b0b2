const ALL_SLIDES = 10
const NEIGHBOURS = 2
const ENDS = 5

/** Of long carousels only the slides exist that can come into view next. */
export function isSlideNear(index: number, current: number, count: number): boolean {
  if (count <= ALL_SLIDES || index === 0 || index === count - 1) return true
  return index >= Math.min(current, count - ENDS) - NEIGHBOURS && index <= current + NEIGHBOURS
}
