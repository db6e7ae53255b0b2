import sharp from 'sharp'
import { type Colour, darken, lighten } from '../../pictures/kit/colours'
import { Pen } from '../../pictures/kit/Pen'
import { type Raster, readRaster, toSharp } from '../../pictures/kit/Raster'
import type { Point } from '../../sight/Seen'
import { mirror, raiseWaves, type Surface } from '../mirror'
import { flow, sway } from '../motion'

const SIZE = { width: 300, height: 400 }
/** The far end of the street on that sheet, and how large a metre is there at a distance of one. */
const END = { x: 150, y: 208, metre: 165 }
/** In metres: how far one sees, how near houses come before they are passed, how high the camera is, and how wide the street. */
const [FAR, NEAR, EYE, SIDE] = [13.5, 1.05, 1.45, 2.1]
/** What is nearer is beside the camera. */
const BESIDE = 0.3
/** Houses on each side, and what hangs over their doors. */
const [HOUSES, SIGNS] = [6, 18]
const COLOURS: Colour[] = ['#ff3f9a', '#2fc6ff', '#ffb84a', '#ff3f9a', '#8f6bff', '#ffd98a', '#3fe0c0']
/** Asphalt in the rain: uneven, but it lies still. */
const ASPHALT: Surface = {
  horizon: END.y / SIZE.height,
  colour: [13, 9, 26],
  shine: 0.55,
  waves: raiseWaves(8, 0.09, 0.022, 0),
}

/** A wet street at night, out of focus, whose houses and signs come closer and pass by on both sides. */
export async function drawNeonStreet(time: number): Promise<Buffer> {
  const [picture, below] = await Promise.all([false, true].map(isMirrored => drawHouses(time, isMirrored)))
  const isWet = (x: number, y: number) => Math.abs(x - END.x) / (y - END.y) < SIDE / EYE
  mirror(picture, ASPHALT, 0, { below, isWet })
  return toSharp(picture).blur(2.1).png({ compressionLevel: 1 }).toBuffer()
}

/** What stands on both sides, or the same upside down below the street. */
async function drawHouses(time: number, isMirrored: boolean): Promise<Raster> {
  const { width, height } = SIZE
  /** A place in the street: so far aside, above the eyes, and away. */
  const at = (aside: number, up: number, away: number): Point => {
    const metre = END.metre / Math.max(BESIDE, away)
    return [END.x + aside * metre, END.y - (isMirrored ? -2 * EYE - up : up) * metre]
  }
  const pen = new Pen(31, width, height)
  pen.cover(pen.linear(['#0b0722', '#1c0f45', '#5a2168', '#8a3a70', '#0d0820']))
  pen.glow(END.x, END.y, 90, '#ffa27a', 0.75)
  const deep = (FAR - NEAR) / HOUSES
  const away = (part: number) => FAR - flow(part, time, 1) * (FAR - NEAR)
  const houses = Array.from({ length: HOUSES * 2 }, (_, index) => ({
    side: index % 2 ? 1 : -1,
    far: away(Math.floor(index / 2) / HOUSES + (index % 2) / HOUSES / 2),
    tall: pen.between(2.6, 5.4),
    colour: pen.pick(COLOURS),
    lamp: pen.pick(COLOURS),
  }))
  const signs = Array.from({ length: SIGNS }, (_, index) => ({
    side: index % 2 ? 1 : -1,
    far: away(index / SIGNS),
    out: pen.between(0.25, 0.75),
    up: pen.between(0.75, 3.1),
    tall: pen.between(0.45, 1.1),
    colour: pen.pick(COLOURS),
    phase: pen.random(),
  }))
  const wall = (side: number, low: number, high: number, from: number, to: number) => {
    const corners = [
      at(side * SIDE, low, from),
      at(side * SIDE, high, from),
      at(side * SIDE, high, to),
      at(side * SIDE, low, to),
    ]
    return `M${corners.map(corner => corner.join(' ')).join('L')}Z`
  }
  const drawHouse = ({ side, far, tall, colour, lamp }: (typeof houses)[number]) => {
    const near = far - deep
    const light = Math.min(1, (FAR - far) / 3)
    pen.path(wall(side, -EYE, tall, far, near), darken(lamp, 0.84))
    // A lit shop below, and rows of windows above it.
    const shop = (low: number, high: number, from: number, to: number, shade: Colour, opacity: number) =>
      pen.path(wall(side, low, high, far - deep * from, far - deep * to), shade, { opacity: opacity * light })
    shop(-EYE + 0.3, 0.55, 0.1, 0.86, darken(colour, 0.25), 0.8)
    shop(-0.35, 0.45, 0.16, 0.8, lighten(colour, 0.2), 0.7)
    shop(0.05, 0.4, 0.2, 0.76, '#fff0d2', 0.75)
    // Somebody is still in there.
    shop(-EYE + 0.35, -0.1, 0.28, 0.36, '#1a1030', 0.55)
    shop(-EYE + 0.35, -0.3, 0.58, 0.68, '#1a1030', 0.5)
    pen.path(wall(side, 0.62, 0.82, far - deep * 0.08, near + deep * 0.1), colour, { opacity: light })
    for (let up = 1.25; up + 0.6 < tall; up += 0.95)
      for (const [part, shade] of [
        [0.14, '#ffd9a0'],
        [0.42, '#7a5a9a'],
        [0.7, '#ffc98a'],
      ] as const)
        pen.path(wall(side, up, up + 0.55, far - deep * part, far - deep * (part + 0.17)), shade, {
          opacity: 0.5 * light,
        })
  }
  const drawSign = ({ side, far, out, up, tall, colour, phase }: (typeof signs)[number]) => {
    const [[left, one], [right, other]] = [at(side * SIDE, up + tall, far), at(side * (SIDE - out), up, far)]
    const [x, wide, top, high] = [
      Math.min(left, right),
      Math.abs(right - left),
      Math.min(one, other),
      Math.abs(other - one),
    ]
    const strength = Math.min(1, (FAR - far) / 4) * (0.84 + 0.16 * sway(time, 3, phase))
    pen.glow(x + wide / 2, top + high / 2, high * 1.5, colour, 0.55 * strength)
    pen.rect(x, top, wide, high, darken(colour, 0.55), { rx: wide * 0.12, opacity: strength })
    pen.rect(x + wide * 0.12, top + high * 0.07, wide * 0.76, high * 0.86, 'none', {
      rx: wide * 0.1,
      stroke: lighten(colour, 0.35),
      'stroke-width': wide * 0.1,
      opacity: strength,
    })
    for (const line of [0.24, 0.42, 0.6, 0.78])
      pen.line(
        `M${x + wide * 0.32} ${top + high * line}H${x + wide * 0.68}`,
        lighten(colour, 0.7),
        high * 0.06,
        { opacity: strength },
      )
  }
  const parts = [
    ...houses.map(house => ({ far: house.far, draw: () => drawHouse(house) })),
    ...signs.map(sign => ({ far: sign.far, draw: () => drawSign(sign) })),
  ]
  for (const { draw } of parts.toSorted((a, b) => b.far - a.far)) draw()
  return readRaster(
    sharp(pen.svg('all', width, height))
      .flatten()
      .blur(1.3),
  )
}
