import sharp from 'sharp'
import { createRandom, hashText } from '../pictures/kit/chance'
import { chooseLight } from '../pictures/kit/chooseLight'
import { Pen, type Sheet } from '../pictures/kit/Pen'
import { readRaster } from '../pictures/kit/Raster'
import type { Scene } from '../pictures/kit/Scene'
import { finishPicture } from '../pictures/media/finishPicture'
import { printSilver } from '../pictures/media/photographs'
import { CLIP_SCENES } from './clipScenes'

export const WIDTH = 600
export const HEIGHT = 800
const SCENE_WIDTH = 300
// What the light of a scene follows.
const HOURS: Record<string, string> = {
  spa: 'dusk',
  wok: 'dusk',
  harbour: 'dawn',
  clouds: 'day',
  lanterns: 'night',
  snow: 'night',
  lion: 'fog',
  dancer: 'golden',
  captain: 'golden',
  snowday: 'day',
  neonwalk: 'night',
  kites: 'day',
}

function setScene(name: string): Scene {
  const seed = hashText(name)
  const height = (SCENE_WIDTH * HEIGHT) / WIDTH
  const words = HOURS[name] ?? ''
  return {
    pen: new Pen(seed, SCENE_WIDTH, height, 'round'),
    width: SCENE_WIDTH,
    height,
    light: chooseLight(words, createRandom(seed)),
    text: words,
    words,
    wish: words,
  }
}

/** How far what stays the same is out of focus, in pixels. */
const BLUR = 2.4

/** What stays the same in a film is drawn once; a camera may come closer to it. */
export async function drawGround(name: string, draw: (scene: Scene) => void, blur = BLUR): Promise<Sheet> {
  const scene = setScene(name)
  draw(scene)
  const sharpest = sharp(scene.pen.svg('all', WIDTH, HEIGHT)).flatten()
  const file = await sharpest.blur(blur).jpeg({ quality: 94 }).toBuffer()
  return { file, width: WIDTH, height: HEIGHT }
}

/** One picture of a film: of its own scene, or of what is played instead. */
export async function drawMoment(
  name: string,
  time: number,
  play: (scene: Scene) => void = scene => CLIP_SCENES[name]?.(scene, time),
): Promise<Uint8Array> {
  const scene = setScene(name)
  const { pen } = scene
  play(scene)
  const clean = await readRaster(sharp(pen.svg('all', WIDTH, HEIGHT)))
  const treated = name === 'film' ? await printSilver(clean, { random: pen.random, palette: [] }) : clean
  const look = { palette: [], grading: 0, grain: 0.06, seed: hashText(name), hasLens: true }
  return finishPicture(treated, look).data
}
