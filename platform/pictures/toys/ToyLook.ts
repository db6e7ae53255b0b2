import type { Colour } from '../kit/colours'
import type { Sheet } from '../kit/Pen'
import type { HairStyle } from '../people/hair'

/** What a toy takes from somebody in a photo. */
export type ToyLook = {
  skin: Colour
  hair: Colour
  style: HairStyle
  beard?: Colour
  /** Of painted ones. */
  lips?: Colour
  hasGlasses: boolean
  /** They are sunglasses. */
  isShaded: boolean
  hat?: { colour: Colour; isWide: boolean }
  isLaughing: boolean
  /** Where they look, from -1 (left) to 1, and how the head leans, in degrees. */
  turn: number
  lean: number
  cloth: Colour
  /** Their own, if nothing hides it, or at least in its colours. */
  print?: Sheet
}
