import type { Path } from '#/foundation/api/records/common'
import type { Lettering } from './addLettering'
import type { Writing } from './letters/drawWriting'
import type { FaceSwap } from './swapFaces'

/**
 * What a creator wants of a given picture.
 * - `whole`: the picture itself, painted over; `person`: whoever is in it, in what the words ask for
 * - `layout`: its place, hour and pose; `pose` alone; `colours` alone. Then it isn't shown itself.
 *
 * `strength` runs from 0.5 to 10; at 5 words and picture count alike.
 */
export type Control = { kind: 'whole' | 'person' | 'layout' | 'pose' | 'colours'; strength: number }

/** All that decides how a picture looks. The same sketch always gives the same picture. */
export type Sketch = {
  seed: number
  prompt: string
  /** Somebody has typed the prompt: any word counts, in any language. The world's own pictures stay as they are. */
  isFree?: boolean
  width: number
  height: number
  /** The style in words, its technique and its five colours (six hex digits each). */
  look?: string
  medium?: string
  palette?: string[]
  /** Boxes (x, y, width, height) in which a face must lie. */
  faces?: number[][]
  /** Addresses of the pictures that were given as input. */
  inputs?: Path[]
  /** Only for apps that people make: without one, a given picture counts as the world's recipes want it. */
  controls?: Record<Path, Control>
  /** Faces stay clear, however rough the brush is. */
  hasClearFaces?: boolean
  /** Who takes which place on the first input. Where none is named, it is that of the largest face. */
  swaps?: { photo: Path; box?: number[] }[]
  lettering?: Lettering<Path>
  /** The same word as text, for runs that bring no picture of it. */
  writing?: Writing
  print?: Print
}

/** Texts that stand in the picture: a comic's panels, a card's lines. */
export type Print = {
  /** The prompt without them. */
  wish: string
  texts: string[]
  /** What they are about, for a picture beside them. */
  subject: string
}

/** A sketch with the files that its addresses led to. */
export type PictureRequest = Omit<Sketch, 'inputs' | 'controls' | 'swaps' | 'lettering'> & {
  inputs?: Buffer[]
  /** For each of the inputs. */
  controls?: (Control | undefined)[]
  swaps?: FaceSwap<Buffer>[]
  lettering?: Lettering<Buffer>
}
