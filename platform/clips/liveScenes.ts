/*
 * Holds a table of named scenes, each a set of functions that draw or place something for a given
 * moment, and two helpers for coloured light. The ground gets no time, so it moves only by what
 * `drift` returns, while `behind`, `shine` and `before` are worked out anew from `time`. Speeds
 * are whole numbers of turns or passes per film, so that time 1 looks like time 0; a fraction
 * would show as a jump when the film repeats.
 */
import type { Light } from '../pictures/guests/lightFromBehind'
import type { Colour } from '../pictures/kit/colours'
import type { Scene } from '../pictures/kit/Scene'
import { drawCloud, drawWater } from '../pictures/places/landscapes'
import { drawLibrary } from '../pictures/places/rooms'
import { drawNeonStreet, drawStreet } from '../pictures/places/towns'
import { flow, sway } from './motion'

type Moment = (scene: Scene, time: number) => void

/** How somebody moves around the middle of the lower edge. */
type Move = { x?: number; y?: number; turn?: number }

export type LiveScene = {
  light: Light
  /** The place behind somebody, out of focus, and how it drifts. */
  ground: (scene: Scene) => void
  drift?: (time: number) => Move & { scale: number }
  /** What moves behind them, and what falls in front of them. */
  behind?: Moment
  before?: Moment
  /** What shines on them. */
  shine?: Moment
  move: (time: number) => Move
  /** What they wear on their heads, in words. */
  hat?: string
}

/**
 * The order counts: `lightNeon` uses the first two only, and the disco's beams start at 0.14,
 * 0.38, 0.62 and 0.86 of the width, so a fifth colour would begin beyond the right edge.
 */
const NEON: Colour[] = ['#ff3f9a', '#2fd6ff', '#ffd23f', '#8370ff']
const night: Light = { tint: [0.82, 0.78, 0.98], rim: '#ff9ad0', strength: 0.5 }

const breathe = (time: number): Move => ({ turn: sway(time) * 1.8, y: sway(time, 2) * 1.5 })
/**
 * `x` and `turn` share one rhythm, so the lean follows the step; the absolute value makes eight
 * hops of four turns and keeps `y` from going below 0.
 */
const dance = (time: number): Move => ({
  x: sway(time, 2) * 16,
  y: Math.abs(sway(time, 4)) * 11,
  turn: sway(time, 2) * 6,
})

/** Scenes for whoever lends their photo: they stay as they are, and all around them plays. */
export const LIVE_SCENES: Record<string, LiveScene> = {
  captain: {
    light: { tint: [1.06, 0.95, 0.86], rim: '#ffc98a', strength: 0.5 },
    hat: 'a captain',
    ground: scene => {
      const { pen, width, height } = scene
      const horizon = height * 0.46
      pen.cover(pen.linear(['#ffd9a0', '#f59f7c', '#b9748f']))
      pen.circle(width * 0.2, horizon - 34, 28, '#fff2c9')
      for (const [index, x] of [0.1, 0.52, 0.9].entries())
        drawCloud(pen, width * x, height * (0.12 + index * 0.07), 0.5, '#fff3df', '#f0b48f')
      drawWater(scene, horizon, width * 0.2)
    },
    // A ship rolls.
    drift: time => ({ turn: sway(time) * 2.4, y: sway(time) * 6, scale: 1.14 }),
    move: breathe,
  },
  crown: {
    light: { tint: [1.05, 0.9, 0.74], rim: '#ffbe6a', strength: 0.5 },
    hat: 'a crown',
    ground: scene => {
      drawLibrary({ ...scene, words: '' })
      scene.pen.rect(0, 0, scene.width, scene.height, '#2a0f2b', { opacity: 0.4 })
    },
    behind: ({ pen, width, height }, time) => {
      for (const side of [0.12, 0.88])
        pen.glow(width * side, height * 0.4, 130, '#ffcf7a', 0.55 + sway(time, 5, side) * 0.1)
    },
    move: breathe,
  },
  disco: {
    light: night,
    ground: ({ pen }) => pen.cover(pen.linear(['#180d33', '#4a1f6e', '#241042'])),
    behind: ({ pen, width, height }, time) => {
      // Each beam is a quarter turn behind the one before, so the first and third swing in
      // opposite directions.
      for (const [index, colour] of NEON.entries()) {
        const from = width * (0.14 + index * 0.24)
        const to = from + sway(time, 2, index / 4) * 90
        pen.path(`M${from - 5} 0H${from + 5}L${to + 62} ${height}H${to - 62}Z`, colour, { opacity: 0.36 })
      }
      pen.circle(width / 2, 46, 30, pen.radial(['#ffffff', '#c9c6e6', '#6f68a0'], 0.36, 0.3, 0.8))
    },
    shine: (scene, time) => {
      lightNeon(scene, time, 4)
      scatterLights(scene, time)
    },
    move: dance,
  },
  neonwalk: {
    light: night,
    ground: scene => drawNeonStreet({ ...scene, words: '' }),
    // The shift of 0.75 starts the sine at its lowest: the scale is 1.04 at the beginning, 1.28
    // halfway, and 1.04 again at the end.
    drift: time => ({ scale: 1.16 + sway(time, 1, 0.75) * 0.12 }),
    shine: (scene, time) => lightNeon(scene, time, 2),
    before: ({ pen, width, height }, time) =>
      pen.times(70, index => {
        const [x, start, size] = [pen.between(0, width), pen.between(0, height + 40), pen.between(0.6, 1.4)]
        // Odd drops fall three times per film and even ones six times. The 20 taken off lets a
        // drop start above the picture and wrap only below it.
        const y = flow(start, time * (index % 2 ? 3 : 6), height + 40) - 20
        pen.line(`M${x} ${y}l-3 ${size * 20}`, '#dff0ff', 1, { opacity: 0.45 })
      }),
    move: time => ({ x: sway(time, 2) * 5, y: Math.abs(sway(time, 4)) * 8, turn: sway(time, 2) * 1.8 }),
  },
  snowday: {
    light: { tint: [0.98, 1, 1.05], rim: '#ffffff', strength: 0.5 },
    ground: scene => {
      drawStreet({ ...scene, words: 'snow' })
      scene.pen.rect(0, 0, scene.width, scene.height, '#dbe8ff', { opacity: 0.28 })
    },
    before: ({ pen, width, height }, time) =>
      pen.times(80, index => {
        // These are drawn again for each moment, so a flake keeps its path only if the pen repeats
        // the same chances in the same order.
        const [x, start, size] = [pen.between(0, width), pen.between(0, height + 40), pen.between(1, 3.4)]
        const y = flow(start, time * (index % 2 ? 1 : 2), height + 40) - 20
        // Out of focus, as all that is close to a lens.
        pen.glow(x + sway(time, 1, index / 7) * 8, y, size * 1.9, '#ffffff', 0.95)
      }),
    move: breathe,
  },
}

/** Signs on both sides of the street take turns. */
function lightNeon({ pen, width, height }: Scene, time: number, times: number) {
  for (const side of [0, 1]) {
    // The sides swap colours whenever `time * times` passes a whole number. `times` has to be
    // even, as 2 and 4 are, or the film would end with the colours swapped.
    const colour = NEON[(Math.floor(time * times) + side) % 2 ? 0 : 1]
    // Half a turn lies between the sides: one is at 0.6 while the other is at 0.08, and both are
    // at 0.34 when the colours swap.
    const strength = 0.34 + 0.26 * sway(time, times, side / 2)
    const light: [Colour, number][] = [
      [colour, strength],
      [colour, 0],
    ]
    const fill = side ? pen.linear(light.toReversed(), 1, 0) : pen.linear(light, 1, 0)
    pen.rect(side * width * 0.45, 0, width * 0.55, height, fill)
  }
}

/** What a ball of mirrors throws at everybody. */
function scatterLights({ pen, width, height }: Scene, time: number) {
  pen.times(46, index => {
    // A spot crosses once per film and wraps 20 outside the picture, more than its size of 9, so
    // nobody sees it jump.
    const x = flow(pen.between(0, width + 40), time, width + 40) - 20
    pen.glow(x, pen.between(0, height), 9, NEON[index % 4], 0.55)
  })
}
