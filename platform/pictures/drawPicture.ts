import sharp from 'sharp'
import { createRandom, hashText } from './chance'
import { chooseMedium } from './chooseMedium'
import { composeScene } from './composeScene'
import { finishPicture } from './finishPicture'
import { chooseLight } from './lights'
import { Pen } from './Pen'
import { type Raster, readRaster } from './Raster'
import { isAboutPhotos, layOutPhotos } from './reworkPhotos'
import type { Scene } from './Scene'
import type { Sketch } from './Sketch'
import { findMedium, type Medium } from './treatments'

export type PictureRequest = Omit<Sketch, 'inputs'> & {
  /** The pictures that were given as input, as files. */
  inputs?: Buffer[]
}

// Scenes are drawn in units of which the shorter side has this many.
const SHORT_SIDE = 300
const LENS_BLUR = 0.009
const JPEG = { quality: 88 }

/** Draws a JPEG of the asked size. The seed, the words and the style decide all of it. */
export async function drawPicture(request: PictureRequest): Promise<Buffer> {
  const { seed, prompt, width, height, inputs = [] } = request
  const palette = (request.palette ?? []).map(colour => `#${colour}`)
  const medium = findMedium(chooseMedium(request))
  const random = createRandom(seed ^ hashText(prompt))
  const clean = isAboutPhotos(prompt, inputs)
    ? await layOutPhotos(prompt, inputs, width, height)
    : await drawScene(request, medium)
  const treated = medium.treat ? await medium.treat(clean, { random, palette }) : clean
  const finished = finishPicture(treated, { ...medium, palette, seed })
  return sharp(finished.data, { raw: { width, height, channels: 3 } })
    .jpeg(JPEG)
    .toBuffer()
}

async function drawScene(
  { seed, prompt, width, height, faces = [] }: PictureRequest,
  medium: Medium,
): Promise<Raster> {
  const unit = Math.min(width, height) / SHORT_SIDE
  const words = prompt.toLowerCase()
  const pen = new Pen(seed ^ hashText(prompt), width / unit, height / unit, medium.finish)
  const scene: Scene = {
    pen,
    width: width / unit,
    height: height / unit,
    light: chooseLight(words, pen.random),
    words,
    wish: words.split('; ').at(-1) ?? words,
  }
  composeScene(
    scene,
    faces.map(box => box.map(side => side / unit)),
  )
  if (!medium.hasLens) return readRaster(sharp(pen.svg('all', width, height)))
  return photograph(pen, width, height)
}

/** The ground out of focus, the figure sharp in front of it. */
async function photograph(pen: Pen, width: number, height: number): Promise<Raster> {
  const sigma = Math.min(width, height) * LENS_BLUR
  const ground = await sharp(pen.svg('ground', width, height))
    .removeAlpha()
    .blur(sigma)
    .toBuffer()
  return readRaster(sharp(ground).composite([{ input: pen.svg('figure', width, height) }]))
}
