import sharp from 'sharp'
import { createRandom, hashText } from '../pictures/kit/chance'
import { chooseLight } from '../pictures/kit/chooseLight'
import { Pen } from '../pictures/kit/Pen'
import { readRaster } from '../pictures/kit/Raster'
import type { Scene } from '../pictures/kit/Scene'
import { finishPicture } from '../pictures/media/finishPicture'
import { printSilver } from '../pictures/media/photographs'
import { CLIP_SCENES } from './clipScenes'

export const WIDTH = 480
export const HEIGHT = 640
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

/** One picture of a film: of its own scene, or of what is played instead. */
export async function drawMoment(
  name: string,
  time: number,
  play: (scene: Scene) => void = scene => CLIP_SCENES[name]?.(scene, time),
): Promise<Uint8Array> {
  const seed = hashText(name)
  const height = (SCENE_WIDTH * HEIGHT) / WIDTH
  const pen = new Pen(seed, SCENE_WIDTH, height, 'round')
  const words = HOURS[name] ?? ''
  const scene = {
    pen,
    width: SCENE_WIDTH,
    height,
    light: chooseLight(words, createRandom(seed)),
    text: words,
    words,
    wish: words,
  }
  play(scene)
  const clean = await readRaster(sharp(pen.svg('all', WIDTH, HEIGHT)))
  const treated = name === 'film' ? await printSilver(clean, { random: pen.random, palette: [] }) : clean
  return finishPicture(treated, { palette: [], grading: 0, grain: 0.06, seed, hasLens: true }).data
}
