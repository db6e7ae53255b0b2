import sharp from 'sharp'
import { lightFromBehind } from '../../pictures/guests/lightFromBehind'
import type { Colour } from '../../pictures/kit/colours'
import { Pen } from '../../pictures/kit/Pen'
import { readRaster } from '../../pictures/kit/Raster'
import { drawNeonStreet } from '../../pictures/places/towns'
import { drawGround } from '../drawMoment'
import { flow, sway } from '../motion'
import { type Portrait, SIZE } from './filmPortrait'

const UNITS = { width: 300, height: 400 }
const [PINK, BLUE]: Colour[] = ['#ff3f9a', '#2fc6ff']

/** A wet street at night, far out of focus, whose signs shine on whoever passes. */
export const NEON_WALK: Portrait = {
  light: photo => lightFromBehind(photo, { tint: [0.8, 0.76, 0.94], rim: '#ff9ad0', strength: 0.45 }).raster,
  place: async () => {
    const { file } = await drawGround('neonwalk', scene => drawNeonStreet({ ...scene, words: '' }), 7)
    return readRaster(sharp(file))
  },
  behind: drawRain,
  shine: lightUp,
}

/** Rain shows before lights: it falls behind people, never as scratches on their faces. */
function drawRain(time: number): Buffer {
  const { width, height } = UNITS
  const pen = new Pen(4, width, height)
  pen.times(90, index => {
    const [x, start, size] = [pen.between(0, width), pen.between(0, height + 40), pen.between(0.5, 1.5)]
    const y = flow(start, time * (index % 2 ? 3 : 6), height + 40) - 20
    pen.line(`M${x} ${y}l-3 ${size * 22}`, '#dff0ff', size * 0.8, { opacity: 0.16 + size * 0.2 })
  })
  return pen.svg('all', SIZE.width, SIZE.height)
}

/** Signs on both sides of the street grow brighter and fainter by turns. */
function lightUp(time: number): Buffer {
  const { width, height } = UNITS
  const pen = new Pen(1, width, height)
  for (const side of [0, 1]) {
    const strength = 0.5 + 0.3 * sway(time, 1, side / 2)
    const light: [Colour, number][] = [
      [side ? BLUE : PINK, strength],
      [side ? BLUE : PINK, 0],
    ]
    const fill = side ? pen.linear(light.toReversed(), 1, 0) : pen.linear(light, 1, 0)
    pen.rect(side * width * 0.4, 0, width * 0.6, height, fill)
  }
  return pen.svg('all', SIZE.width, SIZE.height)
}
