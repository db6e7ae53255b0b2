import sharp from 'sharp'
import { toShares } from '../sight/plane/toShares'
import type { Seen } from '../sight/Seen'
import { blurGround, standBefore } from './blurGround'
import { composeScene } from './composeScene'
import type { Guest } from './guests/Guest'
import type { Heeded } from './heedControls'
import { hashText } from './kit/chance'
import { chooseLight } from './kit/chooseLight'
import { Pen } from './kit/Pen'
import { type Raster, readRaster } from './kit/Raster'
import type { Scene } from './kit/Scene'
import type { Medium } from './media/findMedium'
import { traceOutline } from './notes'
import { findPrint } from './prints/findPrint'
import type { GuestScene } from './settings/showGuest'
import { lightFigure } from './words/lightFigure'
import { openSymbols } from './words/symbols'
import { translate } from './words/translate'

// Scenes are drawn in units of which the shorter side has this many.
const SHORT_SIDE = 300
const LENS_BLUR = 0.009
/** Behind real people the ground is as far out of focus as in portraits. */
const PORTRAIT_BLUR = 0.022
const OUTLINE_SIDE = 256

type SceneSketch = Omit<Heeded, 'inputs' | 'controls' | 'swaps' | 'lettering' | 'writing'>
export type Fine = Pick<Seen, 'width' | 'height' | 'fine'>

export type DrawnScene = {
  clean: Raster
  outline?: string
  /** Where people stand in it, and how fine each place must stay. */
  seen?: Seen
  /** The same only for faces, where nobody was in a photo. */
  fine?: Fine
  /** Lettering that comes onto it when it is painted. */
  labels?: Buffer
}

/** What photos show, and the scene that it comes into. */
type Photos = { guests: Guest[]; draw: (scene: GuestScene) => void }

/** Draws what the words name, still without the marks of a medium. */
export async function drawScene(sketch: SceneSketch, medium: Medium, photos?: Photos): Promise<DrawnScene> {
  const { seed, prompt, width, height, faces = [] } = sketch
  const unit = Math.min(width, height) / SHORT_SIDE
  const words = prompt.toLowerCase()
  const pen = new Pen(seed ^ hashText(prompt), width / unit, height / unit, medium.finish)
  const scene: Scene = {
    pen,
    width: pen.width,
    height: pen.height,
    light: chooseLight(words, pen.random),
    text: prompt,
    words,
    wish: words.split('; ').at(-1) ?? words,
  }
  if (sketch.isFree) {
    await openSymbols()
    Object.assign(scene, translate(scene, sketch.guides))
  }
  const sheet = sketch.print && findPrint(sketch.print)
  if (sheet && sketch.print) {
    const { texts, subject } = sketch.print
    const drawSubject = (inner: Scene) => {
      const about = { ...inner, text: subject, words: subject.toLowerCase(), wish: subject.toLowerCase() }
      pen.drawAlike(() => composeScene(sketch.isFree ? { ...about, ...translate(about) } : about))
    }
    sheet({ ...scene, texts, guests: photos?.guests ?? [], drawSubject })
  } else if (photos) photos.draw({ ...scene, guests: photos.guests })
  else
    composeScene(
      scene,
      faces.map(box => box.map(side => side / unit)),
    )
  const fine = pen.isLitAsOne ? await readFine(pen, width, height) : undefined
  const [clean, outline, seen] = await Promise.all([
    fine
      ? lightFigure(pen, fine, scene.light, medium.hasLens ? LENS_BLUR : 0)
      : medium.hasLens
        ? photograph(
            pen,
            width,
            height,
            photos?.guests.some(({ heads }) => heads.length),
          )
        : readRaster(sharp(pen.svg('all', width, height))),
    traceOutline(pen.svg('figure', OUTLINE_SIDE, OUTLINE_SIDE)),
    photos || (pen.hasFaces && !fine) ? readSeen(pen, width, height) : undefined,
  ])
  return {
    clean,
    outline,
    seen,
    fine,
    ...(pen.hasLabels ? { labels: pen.svg('labels', width, height) } : {}),
  }
}

/** The ground out of focus, the figure sharp in front of it. */
async function photograph(pen: Pen, width: number, height: number, isPortrait = false): Promise<Raster> {
  const short = Math.min(width, height)
  const drawn = sharp(pen.svg('ground', width, height)).removeAlpha()
  if (isPortrait)
    return standBefore(
      await blurGround(await readRaster(drawn), short * PORTRAIT_BLUR),
      await sharp(pen.svg('front', width, height))
        .ensureAlpha()
        .raw()
        .toBuffer(),
    )
  const ground = await drawn.blur(short * LENS_BLUR).toBuffer()
  return readRaster(sharp(ground).composite([{ input: pen.svg('front', width, height) }]))
}

async function readSeen(pen: Pen, width: number, height: number): Promise<Seen> {
  const [figure, { fine }] = await Promise.all([
    sharp(pen.svg('figure', width, height))
      .ensureAlpha()
      .extractChannel('alpha')
      .raw()
      .toBuffer(),
    readFine(pen, width, height),
  ])
  return { width, height, figure: toShares(figure), fine, faces: [] }
}

async function readFine(pen: Pen, width: number, height: number): Promise<Fine> {
  const fine = await sharp(pen.svg('fine', width, height))
    .flatten({ background: '#000' })
    .extractChannel(0)
    .raw()
    .toBuffer()
  return { width, height, fine: toShares(fine) }
}
