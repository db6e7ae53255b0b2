import type { Path } from '#/foundation/api/records/common'
import type { Lettering } from './addLettering'
import type { Writing } from './letters/drawWriting'
import type { FaceSwap } from './swapFaces'

/** All that decides how a picture looks. The same sketch always gives the same picture. */
export type Sketch = {
  seed: number
  prompt: string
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
  /** Who takes which place on the first input, a group picture. */
  swaps?: FaceSwap<Path>[]
  lettering?: Lettering<Path>
  /** The same word as text, for runs that bring no picture of it. */
  writing?: Writing
}

/** A sketch with the files that its addresses led to. */
export type PictureRequest = Omit<Sketch, 'inputs' | 'swaps' | 'lettering'> & {
  inputs?: Buffer[]
  swaps?: FaceSwap<Buffer>[]
  lettering?: Lettering<Buffer>
}
