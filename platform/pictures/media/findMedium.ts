import type { Seen } from '../../sight/Seen'
import type { Treatment } from '../../sight/treatments/Treatment'
import { treatments } from '../../sight/treatments/treatments'
import type { Finish } from '../kit/Pen'
import type { Raster } from '../kit/Raster'
import { feltWool, modelClay } from './crafts'
import { drawCrayon, drawInk, drawLine, drawPencil } from './drawings'
import { lightGels } from './lightGels'
import { paintFinely } from './paintFinely'
import { paintGouache, paintMarker, paintOil, paintPastel, paintWatercolour } from './paintings'
import { printSilver, printWorn } from './photographs'
import { chooseInks, lightNeon, printDots, printPoster, setPixels } from './prints'
import type { Treat } from './Treat'

export type Medium = {
  finish: Finish
  treat?: Treat
  /** How pictures with real people in them are painted. */
  paint?: (clean: Raster, seen: Seen, palette: string[]) => Raster | Promise<Raster>
  /** How the people of a photo are drawn before anything stands in front of them. */
  redraw?: Treatment
  /** How much of each smile becomes one band of teeth, 0 to 1; soft brushes may leave some of them. */
  teeth?: number
  /** In its few flat colours a face in even light would lose its nose. */
  isFlat?: boolean
  /** How strongly the colours of the style replace those of nature, 0 to 1. */
  grading: number
  grain: number
  /** The ground lies out of focus, as behind a wide lens. */
  hasLens?: boolean
  /** How much of a drawn face stays as it was under the brush, 0 to 1. */
  faceCare?: number
  /** It has a tone of its own, in which faces are as well. */
  isToned?: boolean
}

const MEDIA: Record<string, Medium> = {
  watercolour: {
    paint: treatments.watercolour,
    teeth: 0.6,
    finish: 'flat',
    treat: paintWatercolour,
    grading: 0.34,
    grain: 0.05,
    faceCare: 0.6,
  },
  ink: { paint: treatments.ink, finish: 'flat', treat: drawInk, grading: 0, grain: 0.05 },
  pastel: {
    paint: treatments.pastel,
    teeth: 0.6,
    finish: 'round',
    treat: paintPastel,
    grading: 0.36,
    grain: 0.06,
    faceCare: 0.7,
  },
  pencil: {
    paint: treatments.pencil,
    teeth: 0.7,
    finish: 'round',
    treat: drawPencil,
    grading: 0,
    grain: 0.05,
  },
  paint: { finish: 'flat', grading: 0.34, grain: 0.16 },
  render: { finish: 'round', grading: 0.32, grain: 0.08 },
  oil: {
    paint: treatments.oil,
    teeth: 0.5,
    finish: 'round',
    treat: paintOil,
    grading: 0.36,
    grain: 0.04,
    faceCare: 0.62,
  },
  fineOil: {
    teeth: 0,
    paint: paintFinely,
    finish: 'round',
    treat: paintOil,
    // More of it would give faces the colour of lanterns.
    grading: 0.12,
    grain: 0.04,
    faceCare: 0.62,
  },
  gouache: {
    paint: treatments.gouache,
    finish: 'flat',
    treat: paintGouache,
    grading: 0.4,
    grain: 0.1,
    faceCare: 0.55,
  },
  dots: {
    paint: (clean, seen, palette) => treatments.print(clean, seen, chooseInks(palette)),
    teeth: 0.85,
    finish: 'round',
    treat: printDots,
    grading: 0,
    grain: 0.04,
  },
  litho: {
    paint: treatments.litho,
    teeth: 0.4,
    isFlat: true,
    finish: 'flat',
    grading: 0,
    grain: 0.08,
  },
  felt: { finish: 'round', treat: feltWool, grading: 0.26, grain: 0, faceCare: 0.55 },
  clay: { finish: 'round', treat: modelClay, grading: 0.3, grain: 0.05, faceCare: 0.5 },
  poster: { finish: 'round', treat: printPoster, grading: 0.3, grain: 0.12 },
  photo: { finish: 'round', grading: 0.22, grain: 0.1, hasLens: true },
  /** The same where coloured lamps shine, but not on faces. */
  duskPhoto: { finish: 'round', grading: 0.05, grain: 0.1, hasLens: true },
  restored: {
    teeth: 0.7,
    finish: 'round',
    treat: printSilver,
    grading: 0,
    grain: 0.12,
    hasLens: true,
    isToned: true,
  },
  // A photo has the look of a photo already.
  asTaken: { finish: 'round', grading: 0, grain: 0.04 },
  // Offices want colours as they are, up to the corners.
  passport: { finish: 'round', grading: 0, grain: 0.03 },
  worn: { finish: 'round', treat: printWorn, grading: 0, grain: 0.14, hasLens: true },
  line: {
    paint: treatments.comic,
    teeth: 0.4,
    isFlat: true,
    finish: 'flat',
    treat: drawLine,
    grading: 0.2,
    grain: 0.04,
  },
  isometric: { finish: 'flat', grading: 0.3, grain: 0.1 },
  neon: { paint: lightGels, teeth: 0, finish: 'flat', treat: lightNeon, grading: 0.1, grain: 0.1 },
  /** The same light on people whose photo a wide lens has taken. */
  neonPortrait: { paint: lightGels, teeth: 0, finish: 'round', grading: 0.1, grain: 0.1, hasLens: true },
  marker: {
    paint: treatments.marker,
    finish: 'flat',
    treat: paintMarker,
    grading: 0.36,
    grain: 0.04,
    faceCare: 0.6,
  },
  sticker: { finish: 'flat', treat: drawLine, grading: 0.34, grain: 0.03 },
  paper: { redraw: treatments.paperCut, finish: 'cut', grading: 0.45, grain: 0.14 },
  collage: { finish: 'cut', grading: 0.1, grain: 0.12 },
  pixel: { finish: 'flat', treat: setPixels, grading: 0.3, grain: 0 },
  charcoal: { paint: treatments.charcoal, teeth: 0.4, finish: 'round', grading: 0, grain: 0.03 },
  crayon: { finish: 'flat', treat: drawCrayon, grading: 0.2, grain: 0.05, faceCare: 0.4 },
}

export function findMedium(name: string): Medium {
  return (Object.hasOwn(MEDIA, name) ? MEDIA[name] : undefined) ?? (MEDIA.paint as Medium)
}
