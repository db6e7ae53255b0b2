import type { Colour } from '../kit/colours'
import { oval } from '../surfaces/forms'
import type { Surface } from '../surfaces/Surface'
import { shiny } from '../surfaces/weaves'
import type { Mood } from './moods'

/** Something soft or edible with a hole for a face, whose middle is (0, 0). */
export type Hood = {
  words: RegExp
  ground: Colour
  /** What one sees of it behind the head. */
  lining: Colour
  /** The face goes over into the lining, as if it were made of it. */
  isFilled?: boolean
  build: (mood: Mood) => Surface[]
  /** How high a small hat sits on it, if there is room for one. */
  top?: number
  /** It is so much narrower than others: small things and words come closer. */
  narrow?: number
  /** Steam rises behind it. */
  isHot?: boolean
  /** What one sees of it behind all else. */
  buildBehind?: () => Surface[]
}

/** Half the width and the height of the hole. */
export const HOLE = { wide: 85, tall: 100 }
export const hole = oval(HOLE.wide, HOLE.tall)
export const BLACK = shiny('#17121a', 1, 60)
