import sharp from 'sharp'
import { collectGroups, countNearest, listColours, toHex } from '../../sight/colourGroups'
import type { Size } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'
import { type Colour, darken, lighten, lightnessOf, mix, strengthOf } from '../kit/colours'
import { Pen, type Sheet } from '../kit/Pen'
import { type Raster, readRaster, toSharp } from '../kit/Raster'
import { drawPieces } from './drawPieces'
import { layOut } from './layOut'
import { lightEvening } from './lightEvening'
import { readLight } from './readRoom'
import type { Camera, Light } from './traceSolids'

/** How far away its wall is and what stands before it, how high the eye, and the bulb of its lamp; in metres. */
const [WALL, CORNER, EYE, BULB] = [3.6, 3.12, 1.15, 1.3]
const HORIZON = 0.44
/** The largest frame, and how high its middle hangs. */
const FRAME = { wide: 1.12, tall: 0.84, aside: 0.28, up: 1.65, edge: 0.022, mount: 0.055 }
const WALLS: [RegExp, Colour][] = [
  [/seventies/, '#d9b184'],
  [/calm and white/, '#e6e1d8'],
  [/plants/, '#c3cbb8'],
  [/./, '#d6c6b0'],
]
const BOARDS: Colour = '#9a6f48'

/** So much of its wall has the colour of the photo, which is neither black nor loud there. */
const OWN = { share: 0.62, dark: 84, strong: 70 }
/** A cushion stands out from what is calm. */
const CUSHION = { strong: 60, light: [60, 190] }
/** A photo so narrow for its height has its place beside the corner; the wall between them, in parts of the width. */
const [NARROW, BETWEEN] = [0.85, 0.014]

/**
 * What is no room gets one in its colours: the photo hangs in a frame above a new corner. A room that `goesOn` is whole
 * on the one side, if it is upright, and has its corner on the other.
 */
export async function buildOwnCorner(
  { raster }: Photo,
  wish: string,
  { width, height }: Size,
  { goesOn = false } = {},
): Promise<Photo> {
  const isBeside = goesOn && raster.width < raster.height * NARROW
  const across = isBeside ? Math.round((height * raster.width) / raster.height) : 0
  const free = width - across
  const { side } = readLight(raster, raster.width / 2)
  const camera: Camera = {
    height: EYE,
    focal: isBeside ? free * 1.72 : width * 0.92,
    middle: across + free / 2,
    horizon: height * HORIZON,
  }
  const colours = collectGroups(listColours(raster), 7).map(toHex)
  const plain = WALLS.find(([words]) => words.test(wish))?.[1] ?? BOARDS
  const pen = new Pen(3, width, height)
  drawRoom(pen, camera, mix(plain, readWall(raster), OWN.share))
  const file = await toSharp(raster).png({ compressionLevel: 1 }).toBuffer()
  const photo = { file, width: raster.width, height: raster.height }
  if (isBeside) pen.picture(photo, { x: 0, y: 0, width: across, height })
  else hang(pen, camera, photo, -side)
  if (isBeside) drawWallEnd(pen, across)
  const empty = await readRaster(sharp(pen.svg('all', width, height)))
  const accent = colours
    .filter(colour => {
      const light = lightnessOf(colour)
      return strengthOf(colour) > CUSHION.strong && light > CUSHION.light[0] && light < CUSHION.light[1]
    })
    .toSorted((one, other) => strengthOf(other) - strengthOf(one))[0]
  const pieces = layOut(wish, { room: 'whole', side: isBeside ? -1 : side, bulb: BULB, accent }).map(
    piece => ({
      ...piece,
      z: piece.z - CORNER,
    }),
  )
  const lamp = pieces.find(piece => piece.bulb) ?? pieces[0]
  const light: Light = {
    side,
    strength: 0.78,
    tint: [1.04, 1, 0.94],
    floor: [0.3, 0.2, 0.12],
    lamp: [lamp.x, BULB, lamp.z],
  }
  const blank = new Float32Array(width * height)
  const seen = { width, height, figure: blank, fine: blank, faces: [] }
  const room = { raster: lightEvening(empty, light, camera), seen }
  const part = { x: across, y: 0, width: free, height }
  return { ...drawPieces(room, pieces, camera, light, part), seen }
}

/** The colour of most of what lies in the upper part of a photo, as it would be on a wall. */
function readWall(raster: Raster): Colour {
  const upper = listColours(raster).slice(0, Math.round(raster.height * 0.45) * raster.width)
  const groups = collectGroups(upper, 4)
  const counts = countNearest(
    upper.filter((_, pixel) => pixel % 97 === 0),
    groups,
  )
  const [light, red, yellow] = groups[counts.indexOf(Math.max(...counts))]
  const calm = Math.min(1, OWN.strong / 2 / Math.max(1, Math.hypot(red, yellow)))
  return toHex([Math.max(OWN.dark, Math.min(228, light)), red * calm, yellow * calm])
}

/** Where one looks past the end of a wall into the other half of the room. */
function drawWallEnd(pen: Pen, x: number) {
  const wide = pen.width * BETWEEN
  pen.blur(wide * 0.7, () => pen.rect(x - wide, 0, wide * 3, pen.height, '#1a1008', { opacity: 0.28 }))
  pen.rect(x - wide / 2, 0, wide, pen.height, pen.linear(['#f7f3ea', '#ddd5c7'], 1, 0))
}

/** Plaster in the light of a window, and boards that run towards it. */
function drawRoom(pen: Pen, { height, focal, middle, horizon }: Camera, wall: Colour) {
  const metre = focal / WALL
  const floor = horizon + height * metre
  pen.cover(pen.linear([lighten(wall, 0.16), wall, darken(wall, 0.12)], 1, 0.7))
  pen.blur(metre * 0.05, () => {
    for (const pane of [0, 1]) {
      const [x, y] = [middle - metre * (1.95 - pane * 0.62), horizon - metre * 0.9]
      pen.path(
        `M${x} ${y}l${metre * 0.52} ${metre * 0.16}v${metre * 1.3}l${-metre * 0.52} ${-metre * 0.16}Z`,
        '#fff2d2',
        {
          opacity: 0.3,
        },
      )
    }
  })
  pen.rect(0, floor - metre * 0.09, pen.width, metre * 0.09, lighten(wall, 0.45))
  pen.rect(0, floor - metre * 0.09, pen.width, metre * 0.008, lighten(wall, 0.75))
  const near = (pen.height - horizon) / (floor - horizon)
  for (let board = -30; board < 30; board++) {
    const [left, right] = [board, board + 1].map(edge => edge * 0.16 * metre)
    const tone = darken(BOARDS, pen.between(0, 0.16))
    const across = `M${middle + left} ${floor}H${middle + right}L${middle + right * near} ${pen.height}H${middle + left * near}Z`
    pen.path(across, tone, { stroke: darken(BOARDS, 0.42), 'stroke-width': metre * 0.004 })
  }
  pen.rect(
    0,
    floor,
    pen.width,
    metre * 0.05,
    pen.linear([
      ['#1a1008', 0.4],
      ['#1a1008', 0],
    ]),
  )
}

function hang(pen: Pen, { height, focal, middle, horizon }: Camera, photo: Sheet, side: number) {
  const metre = focal / WALL
  const { wide, tall, aside, up, edge, mount } = FRAME
  const scale = Math.min((wide * metre) / photo.width, (tall * metre) / photo.height)
  const [across, down] = [photo.width * scale, photo.height * scale]
  const [x, y] = [middle + side * aside * metre - across / 2, horizon - (up - height) * metre - down / 2]
  const around = (rim: number, colour: Colour) =>
    pen.rect(x - rim * metre, y - rim * metre, across + rim * 2 * metre, down + rim * 2 * metre, colour)
  pen.blur(metre * 0.025, () =>
    pen.place({ x: metre * 0.04, y: metre * 0.05, opacity: 0.4 }, () => around(mount + edge, '#2a1c14')),
  )
  around(mount + edge, pen.linear(['#b98a5a', '#8a5f3a']))
  around(mount, '#f7f3ea')
  around(0.006, '#cfc6b6')
  pen.picture(photo, { x, y, width: across, height: down })
}
