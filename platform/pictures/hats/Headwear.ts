import type { Built } from '../surfaces/Surface'

/** What sits around a head, not only on top of it. */
export type Headwear = Built & {
  /** How far it leans back, and from how far below one sees it at the most, in degrees. */
  tilt: number
  seen?: number
  /** From how far below one sees it at the least, in degrees: its edge runs around the forehead in a curve. */
  curved?: number
  /** How much higher than others it sits, in millimetres: hair shows below it. */
  above?: number
  /** How far it sits lower to the right of the photo, in degrees. */
  lean?: number
  hasBrim?: boolean
}
