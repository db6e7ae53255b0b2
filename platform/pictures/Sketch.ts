import type { Path } from '#/foundation/api/records/common'
import type { Lettering } from './addLettering'
import type { Writing } from './letters/drawWriting'
import type { FaceSwap } from './swapFaces'

export type Guide = { words: string; kind: 'pose' | 'layout'; strength: number }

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
  /** What pictures told that only lend their pose, or also their place, and how strongly (0.5 to 10). */
  guides?: Guide[]
  /** Who takes which place on the first input, a group picture. */
  swaps?: FaceSwap<Path>[]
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
export type PictureRequest = Omit<Sketch, 'inputs' | 'swaps' | 'lettering'> & {
  inputs?: Buffer[]
  swaps?: FaceSwap<Buffer>[]
  lettering?: Lettering<Buffer>
}
