import sharp from 'sharp'
import { lightNaturally } from '../../pictures/guests/lightNaturally'
import { measureFace, measureTurn } from '../../pictures/heads/measureFace'
import { trimHead } from '../../pictures/heads/trimHead'
import { Pen, type Sheet } from '../../pictures/kit/Pen'
import { type Raster, toSharp } from '../../pictures/kit/Raster'
import type { Scene } from '../../pictures/kit/Scene'
import type { Light } from '../../pictures/surfaces/lightSurfaces'
import type { Painted } from '../../pictures/surfaces/Painted'
import { seeFromAbove } from '../../pictures/surfaces/Pose'
import { paintSurfaces } from '../../pictures/surfaces/paintSurfaces'
import { cropPhoto } from '../../sight/cropPhoto'
import { rise } from '../../sight/plane/rise'
import type { Box, Photo } from '../../sight/Seen'
import { flow, isBlinking, sway } from '../motion'
import { moveFace } from '../moveFace'
import { buildGuardian, type Guardian, OPENING } from './buildGuardian'
import { buildMuzzle } from './buildMuzzle'
import { faceFront } from './faceFront'
import { leaveFace } from './leaveFace'
import { turnToStone } from './turnToStone'

/** The side of the square in which a face is carved. */
const SIDE = 860
/** How many ways there are to open a mouth. */
const WAYS = 5
/** Whoever looks further aside than this is turned to the front. */
const ASIDE = 0.2
/** From the eyes to the chin, and where the middle of the head is, in units of the film. */
const FACE = 104
const MIDDLE = { x: 150, y: 181 }
/** Pixels for a unit, and those of a face, which the eye looks at. */
const [FINE, SHARP] = [2, 2.6]
const FACE_BOX: Box = {
  x: MIDDLE.x - OPENING.wide,
  y: MIDDLE.y - OPENING.tall,
  width: OPENING.wide * 2,
  height: OPENING.tall * 2,
}
const SUN: Light = { from: [-0.5, 0.62, 0.55], strength: 1.15, tint: [1, 0.99, 0.93] }

type Lion = {
  /** All that never moves. */
  still: Sheet
  awake: Sheet
  asleep: Sheet
  /** The muzzle with its mouth shut, and open further and further. */
  ways: Painted[]
}

/** The lion of a temple gate, or whoever the words name in its place, with somebody's face of stone. */
export async function carveLion(given: Photo, words: string, gate: Sheet): Promise<Lion> {
  const [face] = given.seen.faces
  const { raster, seen } = await frameFace(await trimHead(lightNaturally(given), face, SIDE))
  const [own] = seen.faces
  const { length } = measureFace(own)
  const turn = measureTurn(own)
  const carve = (picture: Raster) =>
    cutOval(turnToStone(Math.abs(turn) > ASIDE ? faceFront(picture, turn < 0 ? 1 : -1) : picture, length))
  const bare = leaveFace(raster, own, length)
  const kind = /turtle/.test(words) ? 'turtle' : /gargoyle/.test(words) ? 'gargoyle' : 'lion'
  return {
    still: await setBefore(gate, kind),
    awake: await carve(bare),
    asleep: await carve(moveFace(bare, own, { blink: 1 })),
    ways: await carveMuzzles(kind),
  }
}

const POSE = seeFromAbove(-0.05, { scale: FINE, x: MIDDLE.x * FINE, y: MIDDLE.y * FINE })

const muzzles = new Map<Guardian, Promise<Painted[]>>()

function carveMuzzles(kind: Guardian): Promise<Painted[]> {
  const known = muzzles.get(kind)
  if (known) return known
  const ways = Array.from({ length: WAYS }, (_, way) =>
    paintSurfaces(buildMuzzle(kind, way / (WAYS - 1)), POSE, SUN, { isWhole: true, size: 1 }),
  )
  const all = Promise.all(ways)
  muzzles.set(kind, all)
  return all
}

/** Everybody gets the same mane: it is carved once. */
const busts = new Map<Guardian, Promise<Painted>>()

async function setBefore(gate: Sheet, kind: Guardian): Promise<Sheet> {
  const bust = busts.get(kind) ?? paintSurfaces(buildGuardian(kind), POSE, SUN, { isWhole: true, size: 1 })
  busts.set(kind, bust)
  const { front, box } = await bust
  const pen = new Pen(1, gate.width, gate.height)
  pen.picture(gate, { x: 0, y: 0, width: gate.width, height: gate.height })
  pen.picture(front, box)
  const file = await sharp(pen.svg('all', gate.width, gate.height))
    .flatten()
    .jpeg({ quality: 94 })
    .toBuffer()
  return { ...gate, file }
}

/** As much of a face as fits into the mane: the bridge of its nose lies in the middle of that. */
function frameFace(photo: Photo): Promise<Photo> {
  const { points } = photo.seen.faces[0]
  const { eyes, chin, length } = measureFace(photo.seen.faces[0])
  const middle = [points[27][0], (eyes[1] * 1.3 + chin[1] * 0.7) / 2]
  const [width, height] = [OPENING.wide, OPENING.tall].map(half => (half * 2 * length) / FACE)
  const part = { x: middle[0] - width / 2, y: middle[1] - height / 2, width, height }
  return cropPhoto(photo, part, Math.round(OPENING.wide * 2 * SHARP), Math.round(OPENING.tall * 2 * SHARP))
}

/** Its edge lies in the shade of the mane. */
async function cutOval({ data, width, height }: Raster): Promise<Sheet> {
  const shape = new Uint8Array(width * height)
  const shaded = Uint8Array.from(data)
  for (let pixel = 0; pixel < shape.length; pixel++) {
    const x = ((pixel % width) / width) * 2 - 1
    const y = (Math.floor(pixel / width) / height) * 2 - 1
    shape[pixel] = 255 * rise(1.01, 0.985, Math.hypot(x, y))
    // The light comes from the upper left, over curls that stand out.
    const shade = 1 - 0.55 * rise(0.74, 1.04, Math.hypot(x - 0.04, y - 0.05)) ** 1.5
    for (let channel = pixel * 3; channel < pixel * 3 + 3; channel++) shaded[channel] *= shade
  }
  const file = await toSharp({ data: shaded, width, height })
    .joinChannel(Buffer.from(shape), { raw: { width, height, channels: 1 } })
    .png({ compressionLevel: 1 })
    .toBuffer()
  return { file, width, height }
}

/** Mist between red columns. */
export function drawGate({ pen, width, height }: Scene) {
  pen.cover(pen.linear(['#e6ebe0', '#b9c7b0', '#7d9270']))
  pen.blur(9, () => {
    pen.times(16, () =>
      pen.ellipse(
        pen.between(0, width),
        pen.between(height * 0.3, height),
        pen.between(24, 60),
        pen.between(20, 44),
        pen.pick(['#5f7c52', '#7f9a68', '#94ab80', '#4d6a48']),
        { opacity: 0.6 },
      ),
    )
  })
  for (const side of [0, 1]) {
    const x = side ? width - 26 : -8
    pen.rect(x, -10, 34, height + 20, pen.linear(['#6f1f18', '#b5402f', '#7a231b'], 1, 0))
  }
  pen.rect(-10, -10, width + 20, 30, pen.linear(['#5a2a1c', '#8a3a26']))
}

/** It tells its story in short words, and blinks between them. */
export function playLion({ pen, width, height }: Scene, time: number, lion: Lion) {
  pen.place({ x: width / 2, y: height / 2, scale: 1.04 - sway(time, 1, 0.25) * 0.02 }, () =>
    pen.place({ x: -width / 2, y: -height / 2 }, () => {
      pen.picture(lion.still, { x: 0, y: 0, width, height })
      pen.picture(isBlinking(time) ? lion.asleep : lion.awake, FACE_BOX)
      pen.blur(5, () => pen.ellipse(MIDDLE.x + 4, MIDDLE.y + 34, 50, 36, '#1a1510', { opacity: 0.5 }))
      const { front, box } = lion.ways[speak(time)]
      pen.picture(front, scaleBox(box))
    }),
  )
  pen.times(9, index => {
    const [start, size] = [pen.random(), pen.between(0.5, 1)]
    const y = flow(start * height, time, height + 30) - 15
    // Never before the face.
    const x = width * (index % 2 ? 0.86 : 0.14) + pen.between(-40, 40) + sway(time, 1, index / 9) * 12
    pen.place({ x, y, turn: time * 360 + index * 50, scale: size }, () =>
      pen.path('M-6 0Q0 -5 7 0Q0 4 -6 0Z', index % 2 ? '#f2b8c6' : '#f7d3dc'),
    )
  })
}

const scaleBox = ({ x, y, width, height }: Box): Box => ({
  x: x / FINE,
  y: y / FINE,
  width: width / FINE,
  height: height / FINE,
})

/** Which way the mouth is open at a moment: it is shut at the beginning and between two sentences. */
function speak(time: number): number {
  const voice = rise(0.04, 0.1, time) * rise(0.94, 0.88, time) * (time > 0.48 && time < 0.56 ? 0 : 1)
  const open = Math.abs(sway(time, 5)) * 0.7 + Math.abs(sway(time, 3.5, 0.2)) * 0.3
  return Math.round(open * voice * (WAYS - 1))
}
