import sharp from 'sharp'
import { collectGroups, toColour, toHex } from '../sight/colourGroups'
import { readRaster } from './kit/Raster'
import { readNotes } from './notes'
import type { Control, PictureRequest } from './Sketch'

/** What a drawn picture tells of its pose, or also of its place and hour, and how much that counts. */
export type Guide = Control & { words: string }

export type Heeded = PictureRequest & {
  guides?: Guide[]
  /** How strongly the palette replaces the colours of nature, 0 to 1. */
  grading?: number
  /** How much the picture that is shown stays itself, 0.5 to 10. */
  strength?: number
}

/** "The same view in snow" is about the photo itself, whatever it is to lend. */
const WANTS_PHOTO =
  /\bsame\b|after the (?:drawing|photo|picture)|\bmism[oa]|\bmesm[oa]|selbe|gleiche|同じ|同样|同樣|같은|т[оа]т? же|\byang sama|aynı|cùng|เดียวกัน|वही|نفس/i

/**
 * Takes from the given pictures what they only lend; those that remain are shown. A photo from elsewhere can't tell its
 * pose: it is shown, too.
 */
export async function heedControls(request: PictureRequest): Promise<Heeded> {
  const { inputs = [], controls = [], prompt } = request
  if (!controls.some(Boolean) || WANTS_PHOTO.test(prompt)) return request
  const guides: Guide[] = []
  const shown: { file: Buffer; control?: Control }[] = []
  let colours: Pick<Heeded, 'palette' | 'grading'> = {}
  for (const [index, file] of inputs.entries()) {
    const control = controls[index]
    const isPose = control?.kind === 'pose' || control?.kind === 'layout'
    const words = isPose ? (await readNotes(file))?.words : undefined
    if (control?.kind === 'colours')
      colours = { palette: await readPalette(file), grading: control.strength / STRONGEST }
    else if (control && words) guides.push({ ...control, words })
    else shown.push({ file, control })
  }
  return {
    ...request,
    ...colours,
    guides,
    inputs: shown.map(({ file }) => file),
    strength: shown[0]?.control?.strength,
  }
}

const STRONGEST = 10
const SIDE = 60
const COLOURS = 5

async function readPalette(file: Buffer): Promise<string[]> {
  const { data } = await readRaster(sharp(file).resize(SIDE, SIDE, { fit: 'fill' }).flatten())
  const colours = Array.from({ length: SIDE * SIDE }, (_, pixel) => toColour(data, pixel * 3))
  return collectGroups(colours, COLOURS).map(colour => toHex(colour).slice(1))
}
