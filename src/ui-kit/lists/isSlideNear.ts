const ALL_SLIDES = 10
const NEIGHBOURS = 2
/** Within so many slides of an end, all up to it exist. */
const ENDS = 5

/** Of long carousels only the slides exist that can come into view next. */
export function isSlideNear(index: number, current: number, count: number): boolean {
  if (count <= ALL_SLIDES || index === 0 || index === count - 1) return true
  const first = current < ENDS ? 0 : current - NEIGHBOURS
  const last = current >= count - ENDS ? count : current + NEIGHBOURS
  return index >= first && index <= last
}
