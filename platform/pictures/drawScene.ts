import sharp from 'sharp'
import { composeScene } from './composeScene'
import { hashText } from './kit/chance'
import { chooseLight } from './kit/chooseLight'
import { Pen } from './kit/Pen'
import { type Raster, readRaster } from './kit/Raster'
import type { Scene } from './kit/Scene'
import type { Medium } from './media/findMedium'
import { traceOutline } from './notes'
import type { Sketch } from './Sketch'

// Scenes are drawn in units of which the shorter side has this many.
const SHORT_SIDE = 300
const LENS_BLUR = 0.009
const OUTLINE_SIDE = 256

type SceneSketch = Omit<Sketch, 'inputs' | 'swaps' | 'lettering'>
export type DrawnScene = { clean: Raster; outline?: string }

/** Draws what the words name, still without the marks of a medium. */
export async function drawScene(sketch: SceneSketch, medium: Medium): Promise<DrawnScene> {
  const { seed, prompt, width, height, faces = [] } = sketch
  const unit = Math.min(width, height) / SHORT_SIDE
  const words = prompt.toLowerCase()
  const pen = new Pen(seed ^ hashText(prompt), width / unit, height / unit, medium.finish)
  const scene: Scene = {
    pen,
    width: pen.width,
    height: pen.height,
    light: chooseLight(words, pen.random),
    words,
    wish: words.split('; ').at(-1) ?? words,
  }
  composeScene(
    scene,
    faces.map(box => box.map(side => side / unit)),
  )
  const [clean, outline] = await Promise.all([
    medium.hasLens ? photograph(pen, width, height) : readRaster(sharp(pen.svg('all', width, height))),
    traceOutline(pen.svg('figure', OUTLINE_SIDE, OUTLINE_SIDE)),
  ])
  return { clean, outline }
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
