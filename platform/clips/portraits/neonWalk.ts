import { lightFromBehind } from '../../pictures/guests/lightFromBehind'
import { measureFace } from '../../pictures/heads/measureFace'
import { type Colour, channelsOf } from '../../pictures/kit/colours'
import { Pen } from '../../pictures/kit/Pen'
import { clamp, type Raster } from '../../pictures/kit/Raster'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo, Point } from '../../sight/Seen'
import { flow, sway, TURN } from '../motion'
import { type Portrait, SIZE } from './filmPortrait'
import { drawNeonStreet } from './neonStreet'

const UNITS = { width: 300, height: 400 }
/** While the film lasts. */
const STEPS = 8
/** What shines from the left and from the right, one after the other. */
const SIGNS: [left: Colour, right: Colour][] = [
  ['#ff3f9a', '#2fc6ff'],
  ['#ffa84a', '#8f6bff'],
]

/** Somebody walks home in the rain: the street comes towards them, and its signs light them as they pass. */
export const NEON_WALK: Portrait = {
  light: photo => lightFromBehind(photo, { tint: [0.8, 0.7, 0.78], rim: '#ffc4e0', strength: 0.4 }).raster,
  shade: [18, 10, 34],
  cover: soak,
  behind: () => drawNeonStreet,
  move: time => ({
    lean: sway(time, STEPS / 2) * 0.014,
    stretch: 0.013 - 0.013 * Math.cos(time * STEPS * TURN),
  }),
  shine: passSigns,
  before: drawRain,
}

/** How much darker wet hair and cloth are, how much more they shine, and how wide a strand is, in lengths from the eyes to the chin. */
const [WET, SHINE, STRAND] = [0.84, 1.1, 0.035]

/** Rain has been falling for a while: all but their faces is dark and shines. */
async function soak({ raster, seen }: Photo): Promise<Raster> {
  const strand = Math.max(
    1,
    Math.round(Math.max(...seen.faces.map(face => measureFace(face).length)) * STRAND),
  )
  const light = seen.figure.map((_, pixel) => raster.data[pixel * 3 + 1])
  const around = blurPlane(light, seen.width, strand)
  const dry = blurPlane(seen.fine, seen.width, strand)
  const data = Uint8Array.from(raster.data, (value, at) => {
    const pixel = Math.floor(at / 3)
    const wet = seen.figure[pixel] * rise(0.4, 0.1, dry[pixel])
    const shine = (light[pixel] - around[pixel]) * SHINE
    return clamp(value + (value * WET + shine - value) * wet)
  })
  return { ...raster, data }
}

/** How far light reaches around somebody's outline, and how wide its rim is, in lengths from the eyes to the chin. */
const [AROUND, RIM] = [0.34, 0.05]

/** Light falls on the side that is turned to a sign, and most of it along the outline. */
function passSigns({ raster, seen }: Photo) {
  const { width, figure } = seen
  const length = Math.max(...seen.faces.map(face => measureFace(face).length))
  const [wide, thin] = [AROUND, RIM].map(share => Math.max(2, Math.round(length * share)))
  const air = figure.map(cover => 1 - cover)
  const [soft, sharp] = [wide, thin].map(radius => blurPlane(air, width, radius))
  const lit = [-1, 1].map(side =>
    figure.map((cover, pixel) => {
      if (!cover) return 0
      const column = pixel % width
      const outside = (plane: Float32Array, far: number) =>
        plane[pixel - column + Math.max(0, Math.min(width - 1, column + side * far))]
      const light = 0.12 + raster.data[pixel * 3 + 1] / 255
      return (
        cover * light * (1.25 * outside(soft, wide >> 1) + 0.9 * rise(0.3, 0.75, outside(sharp, thin)) + 0.06)
      )
    }),
  )
  return (front: Raster, time: number): Raster => {
    const lamps = lit.map((plane, side) => {
      const way = time * SIGNS.length + side / 2
      const strength = 0.2 + 0.8 * Math.sin(way * Math.PI) ** 2
      const colour = channelsOf(SIGNS[Math.floor(way) % SIGNS.length][side])
      return { plane, colour: colour.map(value => value * strength) }
    })
    const data = new Uint8Array(front.data.length)
    for (let pixel = 0, at = 0; at < data.length; pixel++)
      for (let channel = 0; channel < 3; channel++, at++) {
        let value = front.data[at]
        for (const { plane, colour } of lamps) value += (255 - value) * (colour[channel] / 255) * plane[pixel]
        data[at] = Math.min(255, value)
      }
    return { ...front, data }
  }
}

/** Drops before the lens, out of focus, and others that burst on hair and shoulders. */
function drawRain({ seen }: Photo): (time: number) => Buffer {
  const { width, height } = UNITS
  const outline = findUpperEdge(seen)
  const scale = width / seen.width
  const faces = seen.faces.map(face => {
    const { eyes, chin, length } = measureFace(face)
    return {
      x: ((eyes[0] + chin[0]) / 2) * scale,
      y: ((eyes[1] + chin[1]) / 2) * scale,
      length: length * scale,
    }
  })
  return time => {
    const pen = new Pen(4, width, height)
    pen.times(110, index => {
      const [x, start, near] = [pen.between(0, width + 30), pen.between(0, height + 60), pen.random() ** 3]
      const y = flow(start, time * (near > 0.3 ? 13 : 9), height + 60) - 30
      const long = 9 + near * 26
      // On a face it would look like scratches.
      const far = Math.min(...faces.map(face => Math.hypot(x - face.x, y + long / 2 - face.y) / face.length))
      pen.line(
        `M${x - y * 0.06} ${y}l${-long * 0.06} ${long}`,
        index % 3 ? '#dcecff' : '#ffd0e6',
        0.5 + near,
        {
          opacity: (0.4 - near * 0.16) * rise(0.7, 1.5, far),
          'stroke-linecap': 'round',
        },
      )
    })
    if (!outline.length) return pen.svg('all', SIZE.width, SIZE.height)
    const moment = Math.round(time * 60)
    const splash = new Pen(moment, width, height)
    splash.times(26, () => {
      const [x, y] = splash.pick(outline).map(value => value * scale)
      const up = splash.between(1, 5)
      pen.circle(x + splash.between(-3, 3), y - up, splash.between(0.35, 0.9), '#f2f7ff', {
        opacity: 0.75 - up * 0.08,
      })
    })
    return pen.svg('all', SIZE.width, SIZE.height)
  }
}

/** Where rain falls on somebody: the highest place of every few columns. */
function findUpperEdge({ width, height, figure }: Photo['seen']): Point[] {
  const edge: Point[] = []
  for (let x = 2; x < width; x += 5)
    for (let y = 0; y < height; y++)
      if (figure[y * width + x] > 0.6) {
        if (y > 2) edge.push([x, y])
        break
      }
  return edge
}
