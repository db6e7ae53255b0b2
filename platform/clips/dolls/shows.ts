import type { Scene } from '../../pictures/kit/Scene'
import { drawKitchen } from '../../pictures/places/homes'
import { drawStreet } from '../../pictures/places/towns'
import { flow, sway, TURN } from '../motion'
import { type Doll, drawDoll, heightOf } from './drawDoll'
import { type Pose, playPoses, REST } from './Pose'

type Show = (scene: Scene, time: number, dolls: Doll[]) => void

const ON_HIPS: Pose['hands'][0] = [8, -44]

/** Two steps to the left, two to the right, a turn and a hop. */
const POLKA: Partial<Pose>[] = [
  {
    x: -8,
    hop: 3,
    lean: 7,
    nod: -9,
    hands: [[30, 26], ON_HIPS],
    feet: [
      [34, 6],
      [8, 0],
    ],
  },
  {
    x: -22,
    hop: 12,
    lean: -3,
    nod: 5,
    hands: [[34, 32], ON_HIPS],
    feet: [
      [12, 0],
      [20, 22],
    ],
  },
  {
    x: -8,
    hop: 3,
    lean: 7,
    nod: -9,
    hands: [[30, 26], ON_HIPS],
    feet: [
      [34, 6],
      [8, 0],
    ],
  },
  {
    x: 8,
    hop: 3,
    lean: -7,
    nod: 9,
    hands: [ON_HIPS, [30, 26]],
    feet: [
      [8, 0],
      [34, 6],
    ],
  },
  {
    x: 22,
    hop: 12,
    lean: 3,
    nod: -5,
    hands: [ON_HIPS, [34, 32]],
    feet: [
      [20, 22],
      [12, 0],
    ],
  },
  {
    x: 8,
    hop: 2,
    sink: 12,
    turn: -1,
    hands: [ON_HIPS, ON_HIPS],
    feet: [
      [14, 0],
      [14, 0],
    ],
  },
  {
    x: 0,
    hop: 30,
    turn: 1,
    nod: 4,
    hands: [
      [36, 44],
      [36, 44],
    ],
    feet: [
      [34, 12],
      [34, 12],
    ],
  },
  {
    x: 0,
    sink: 16,
    hands: [ON_HIPS, ON_HIPS],
    feet: [
      [20, 0],
      [20, 0],
    ],
  },
]

/** Shoulders roll, a slide, and a freeze. */
const STREET: Partial<Pose>[] = [
  {
    lean: 10,
    nod: -14,
    hips: 5,
    sink: 8,
    hands: [
      [38, 10],
      [30, -34],
    ],
    feet: [
      [20, 0],
      [24, 0],
    ],
  },
  {
    lean: -10,
    nod: 14,
    hips: -5,
    sink: 8,
    hands: [
      [30, -34],
      [38, 10],
    ],
    feet: [
      [24, 0],
      [20, 0],
    ],
  },
  {
    lean: 10,
    nod: -12,
    hips: 5,
    sink: 12,
    hands: [
      [38, 22],
      [34, -20],
    ],
    feet: [
      [20, 0],
      [24, 0],
    ],
  },
  {
    x: 26,
    lean: -14,
    nod: 10,
    hips: -10,
    sink: 22,
    hands: [
      [48, 12],
      [46, 20],
    ],
    feet: [
      [46, 0],
      [12, 0],
    ],
  },
  {
    x: -26,
    lean: 14,
    nod: -10,
    hips: 10,
    sink: 22,
    hands: [
      [46, 20],
      [48, 12],
    ],
    feet: [
      [12, 0],
      [46, 0],
    ],
  },
  {
    x: 0,
    hop: 16,
    turn: -1,
    hands: [
      [20, 50],
      [20, 50],
    ],
    feet: [
      [10, 0],
      [14, 18],
    ],
  },
  {
    x: 0,
    lean: -12,
    nod: 16,
    hips: -6,
    sink: 10,
    hands: [ON_HIPS, [34, 50]],
    feet: [
      [10, 0],
      [40, 0],
    ],
  },
  {
    x: 0,
    lean: -13,
    nod: 18,
    hips: -6,
    sink: 11,
    hands: [ON_HIPS, [35, 50]],
    feet: [
      [10, 0],
      [40, 0],
    ],
  },
]

/** A puppet stands and waves before it walks on. */
const WAVING = 0.36
const STEPS = 4

function walk(time: number): Pose {
  if (time < WAVING)
    return {
      ...REST,
      lean: -4,
      nod: 6 + sway(time / WAVING, 2) * 3,
      hop: 2,
      hands: [
        [24, -44],
        [34 + sway(time / WAVING, 3) * 14, 46],
      ],
    }
  const way = (time - WAVING) / (1 - WAVING)
  // Both ends of the walk are soft.
  const size = Math.min(1, Math.sin(way * Math.PI) * 3)
  const angle = way * TURN * (STEPS / 2)
  const foot = (phase: number): [number, number] => [
    Math.cos(angle + phase) * 24 * size,
    Math.max(0, Math.sin(angle + phase)) * 20 * size,
  ]
  const [left, right] = [foot(0), foot(Math.PI)]
  return {
    ...REST,
    stride: 1,
    lean: 4 * size,
    nod: Math.sin(angle * 2) * 5 * size,
    hop: 2 + Math.abs(Math.sin(angle)) * 7 * size,
    hands: [
      [20 + Math.cos(angle) * 22 * size, -40 + 14 * size],
      [20 + Math.cos(angle + Math.PI) * 22 * size, -40 + 14 * size],
    ],
    feet: [
      [13 * (1 - size) - left[0], left[1]],
      [13 * (1 - size) + right[0], right[1]],
    ],
  }
}

/** How far what is behind them is out of focus. */
const FAR = 0.9

/** Where everybody stands, and how large, so that all of them fit. */
function lineUp({ pen, width, height }: Scene, dolls: Doll[], draw: (doll: Doll, index: number) => void) {
  const room = width / dolls.length
  const scale = Math.min(1.32, (height * 0.84) / Math.max(...dolls.map(heightOf)), (room / width) * 2.5)
  for (const [index, doll] of dolls.entries()) {
    const x = room * (index + 0.5)
    pen.shadow(x, height * 0.945, 62 * scale, 0.4)
    pen.place({ x, y: height * 0.935, scale }, () => draw(doll, index))
  }
}

/** What paper dolls play, with the heads of those in a photo. */
export const SHOWS: Partial<Record<string, Show>> = {
  polka(scene, time, dolls) {
    const { pen, width, height } = scene
    const floor = height * 0.8
    pen.blur(FAR, () => drawKitchen({ ...scene, height: height * 0.86 }))
    pen.rect(0, floor, width, height - floor, '#f3e3c4')
    pen.withoutLight(() => {
      for (let row = 0; row < 4; row++)
        for (let column = -6; column < 6; column++) {
          const [near, far] = [1 + (row + 1) * 0.16, 1 + row * 0.16]
          const [top, bottom] = [
            floor + row * 16 + row * row * 2,
            floor + (row + 1) * 16 + (row + 1) ** 2 * 2,
          ]
          const at = (place: number, size: number) => width / 2 + place * 34 * size
          if ((row + column) % 2)
            pen.path(
              `M${at(column, far)} ${top}H${at(column + 1, far)}L${at(column + 1, near)} ${bottom}H${at(column, near)}Z`,
              '#c9674a',
            )
        }
    })
    lineUp(scene, dolls, doll => drawDoll(pen, doll, playPoses(POLKA, time)))
  },
  dancer(scene, time, dolls) {
    scene.pen.blur(FAR, () => drawStreet(scene))
    lineUp(scene, dolls, doll => drawDoll(scene.pen, doll, playPoses(STREET, time)))
  },
  puppet(scene, time, dolls) {
    const { pen, width, height } = scene
    const floor = height * 0.83
    const pose = walk(time)
    pen.cover(pen.linear(['#3f5fa8', '#f2a38c', '#ffd9a0']))
    pen.circle(width * 0.74, height * 0.2, 30, '#fff2c9')
    // The scenery is a roll of paper that moves while the puppet walks.
    for (const [index, colour] of ['#8f8fc4', '#6f9a8c', '#4f7f5c'].entries()) {
      const [tall, way] = [floor - 96 + index * 34, strideOf(time) * (index + 1)]
      let d = `M0 ${floor}`
      for (let x = 0; x <= width; x += 5)
        d += `L${x} ${tall - 16 * Math.sin(((x / width) * 1 + way) * TURN) - 9 * Math.sin(((x / width) * 3 + way * 3) * TURN)}`
      pen.path(`${d}L${width} ${floor}Z`, colour)
      if (index)
        pen.times(5, tree => {
          const x = flow(tree * (width / 5) * 1.4 + index * 40, -way, width * 1.4) - width * 0.2
          pen.rect(x - 2, floor - 40 + index * 8, 4, 40, '#6a4a3a')
          pen.circle(x, floor - 48 + index * 8, 11 + (tree % 3) * 4, index > 1 ? '#3f6f4c' : '#5f8a6c')
        })
    }
    pen.rect(0, floor, width, height, pen.linear(['#c98a58', '#8a5236']))
    pen.times(6, row =>
      pen.line(`M0 ${floor + 4 + row * row * 2.6}H${width}`, '#6a3a26', 1, { opacity: 0.35 }),
    )
    lineUp(scene, dolls, doll => drawDoll(pen, doll, pose, [pose.x, -height * 3]))
    drawCurtains(scene)
  },
}

/** How far the puppet has walked, from 0 to 1. */
function strideOf(time: number): number {
  const way = Math.max(0, (time - WAVING) / (1 - WAVING))
  return way - Math.sin(way * TURN) / TURN / 1.6
}

function drawCurtains({ pen, width, height }: Scene) {
  for (const side of [0, 1]) {
    const at = (x: number) => (side ? width - x : x)
    pen.path(`M${at(0)} 0H${at(44)}Q${at(16)} ${height * 0.5} ${at(30)} ${height}H${at(0)}Z`, '#b3282f')
    for (const fold of [10, 22, 33])
      pen.line(`M${at(fold)} 0Q${at(fold * 0.4)} ${height * 0.5} ${at(fold * 0.7)} ${height}`, '#7a1420', 3, {
        opacity: 0.4,
      })
  }
  let hem = `M0 0H${width}V22`
  for (let x = width; x > 0; x -= width / 6) hem += `q${-width / 12} 26 ${-width / 6} 0`
  pen.path(`${hem}Z`, '#c9383f')
  pen.line(`${hem.slice(hem.indexOf('V22')).replace('V22', `M${width} 22`)}`, '#ffd07a', 2.4)
}
