import sharp from 'sharp'
import type { Size } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'
import { type Colour, darken, lighten } from '../kit/colours'
import { Pen, type Sheet } from '../kit/Pen'
import { readRaster, toSharp } from '../kit/Raster'
import { drawPieces } from './drawPieces'
import { layOut } from './layOut'
import { lightEvening } from './lightEvening'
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

/** What is no room gets one: the photo hangs in a frame above a new corner. */
export async function buildOwnCorner(
  { raster }: Photo,
  wish: string,
  { width, height }: Size,
): Promise<Photo> {
  const camera: Camera = { height: EYE, focal: width * 0.92, middle: width / 2, horizon: height * HORIZON }
  const pen = new Pen(3, width, height)
  drawRoom(pen, camera, WALLS.find(([words]) => words.test(wish))?.[1] ?? BOARDS)
  const file = await toSharp(raster).png({ compressionLevel: 1 }).toBuffer()
  hang(pen, camera, { file, width: raster.width, height: raster.height })
  const empty = await readRaster(sharp(pen.svg('all', width, height)))
  const pieces = layOut(wish, { room: 'whole', side: -1, bulb: BULB }).map(piece => ({
    ...piece,
    z: piece.z - CORNER,
  }))
  const lamp = pieces.find(piece => piece.bulb) ?? pieces[0]
  const light: Light = {
    side: -1,
    strength: 0.78,
    tint: [1.04, 1, 0.94],
    floor: [0.3, 0.2, 0.12],
    lamp: [lamp.x, BULB, lamp.z],
  }
  const blank = new Float32Array(width * height)
  const seen = { width, height, figure: blank, fine: blank, faces: [] }
  const room = { raster: lightEvening(empty, light, camera), seen }
  return { ...drawPieces(room, pieces, camera, light, { x: 0, y: 0, width, height }), seen }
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

function hang(pen: Pen, { height, focal, middle, horizon }: Camera, photo: Sheet) {
  const metre = focal / WALL
  const { wide, tall, aside, up, edge, mount } = FRAME
  const scale = Math.min((wide * metre) / photo.width, (tall * metre) / photo.height)
  const [across, down] = [photo.width * scale, photo.height * scale]
  const [x, y] = [middle + aside * metre - across / 2, horizon - (up - height) * metre - down / 2]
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
