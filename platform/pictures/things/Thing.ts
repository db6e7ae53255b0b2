import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'

/** Draws one thing that stands at (0, 0), about 160 high and at most 180 wide. */
type DrawThing = (pen: Pen, colour: Colour) => void

/** The words that name a thing, its usual colour, and its drawing. */
export type Thing = [RegExp, Colour, DrawThing]
