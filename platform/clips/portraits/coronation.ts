/*
 * Describes a portrait that filmPortrait turns into a film: somebody in warm light is crowned
 * before a darkened, blurred library. The hall is drawn once per film, the candles and dust anew
 * for each moment, and filmPortrait lays them over the hall and behind the person.
 */
import sharp from 'sharp'
import { clearRims } from '../../pictures/guests/clearRims'
import { lightFromBehind } from '../../pictures/guests/lightFromBehind'
import { Pen } from '../../pictures/kit/Pen'
import { readRaster } from '../../pictures/kit/Raster'
import type { Scene } from '../../pictures/kit/Scene'
import { drawLibrary } from '../../pictures/places/rooms'
import { drawGround } from '../drawMoment'
import { flow, sway } from '../motion'
import { type Portrait, SIZE } from './filmPortrait'

const UNITS = { width: 300, height: 400 }

/** A throne room by candlelight. */
export const CORONATION: Portrait = {
  hat: 'a crown',
  isCrowned: true,
  // Red hair before a blue wall has edges that would glow.
  light: photo =>
    lightFromBehind(photo.seen.faces.length === 1 ? clearRims(photo) : photo, {
      tint: [1.03, 0.92, 0.8],
      rim: '#ffbe6a',
      strength: 0.5,
    }).raster,
  place: async () => {
    const drawHall = (scene: Scene) => {
      drawLibrary({ ...scene, words: '' })
      scene.pen.rect(0, 0, scene.width, scene.height, '#240c1c', { opacity: 0.58 })
    }
    return readRaster(sharp((await drawGround('crown', drawHall, 11)).file))
  },
  behind: () => drawCandles,
}

/** Flames out of focus, and dust in their light. */
function drawCandles(time: number): Buffer {
  const { width, height } = UNITS
  const pen = new Pen(9, width, height)
  // At 21, 57, 249 and 285 of 300 units the flames leave the middle free for whoever is crowned;
  // their heights alternate between 160 and 188.
  for (const [index, x] of [0.07, 0.19, 0.83, 0.95].entries()) {
    const [y, flicker] = [height * (0.4 + (index % 2) * 0.07), sway(time, 5, index / 3) * 0.08]
    pen.glow(width * x, y, 70, '#ffb45a', 0.5 + flicker)
    pen.circle(width * x, y, 9 + flicker * 6, '#ffe2a8', { opacity: 0.8 })
  }
  pen.times(34, index => {
    const [x, start, size] = [pen.between(0, width), pen.between(0, height), pen.between(1, 3)]
    // Taken from the height, a growing flow makes the dust rise.
    const y = height - flow(start, time, height)
    pen.glow(x + sway(time, 1, index / 7) * 6, y, size * 1.8, '#ffdf9a', 0.6)
  })
  // It must come out at the film's size, since drawBack lays it on the hall without resizing.
  return pen.svg('all', SIZE.width, SIZE.height)
}
