import sharp from 'sharp'
import { Pen, type Sheet } from '../../pictures/kit/Pen'
import type { Scene } from '../../pictures/kit/Scene'
import type { Light } from '../../pictures/surfaces/lightSurfaces'
import type { Painted } from '../../pictures/surfaces/Painted'
import { seeFromAbove } from '../../pictures/surfaces/Pose'
import { paintSurfaces } from '../../pictures/surfaces/paintSurfaces'
import type { Built } from '../../pictures/surfaces/Surface'
import { rise } from '../../sight/plane/rise'
import type { Box, Photo } from '../../sight/Seen'
import { flow, isBlinking, sway } from '../motion'
import { buildFace } from './buildFace'
import { buildGuardian, type Guardian } from './buildGuardian'
import { buildMuzzle } from './buildMuzzle'
import { readTraits } from './readTraits'

/** How many ways there are to open a mouth. */
const WAYS = 5
/** Where the middle of the head is, in units of the film, and how many pixels one has. */
const MIDDLE = { x: 150, y: 181 }
const FINE = 2
const SUN: Light = { from: [-0.5, 0.62, 0.55], strength: 1.15, tint: [1, 0.99, 0.93] }

type Lion = {
  /** All that never moves. */
  still: Sheet
  awake: Painted
  asleep: Painted
  /** The muzzle with its mouth shut, and open further and further. */
  ways: Painted[]
}

/** The lion of a temple gate, or whoever the words name in its place, with somebody's face of stone. */
export async function carveLion(given: Photo, words: string, gate: Sheet): Promise<Lion> {
  const traits = readTraits(given)
  const kind = /turtle/.test(words) ? 'turtle' : /gargoyle/.test(words) ? 'gargoyle' : 'lion'
  return {
    still: await setBefore(gate, kind),
    awake: await carve(buildFace(traits)),
    asleep: await carve(buildFace(traits, true)),
    ways: await carveMuzzles(kind),
  }
}

const POSE = seeFromAbove(-0.05, { scale: FINE, x: MIDDLE.x * FINE, y: MIDDLE.y * FINE })

const carve = (built: Built) => paintSurfaces(built, POSE, SUN, { isWhole: true, size: 1 })

const muzzles = new Map<Guardian, Promise<Painted[]>>()

function carveMuzzles(kind: Guardian): Promise<Painted[]> {
  const known = muzzles.get(kind)
  if (known) return known
  const ways = Array.from({ length: WAYS }, (_, way) => carve(buildMuzzle(kind, way / (WAYS - 1))))
  const all = Promise.all(ways)
  muzzles.set(kind, all)
  return all
}

/** Everybody gets the same mane: it is carved once. */
const busts = new Map<Guardian, Promise<Painted>>()

async function setBefore(gate: Sheet, kind: Guardian): Promise<Sheet> {
  const bust = busts.get(kind) ?? carve(buildGuardian(kind))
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
      const face = isBlinking(time) ? lion.asleep : lion.awake
      pen.picture(face.front, scaleBox(face.box))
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
