/*
 * Turns the words for a shape into a spirit: a list of solids, and the place of its lantern. A
 * table of patterns at the end picks the builder, and a glowing paper lantern stands in for
 * whatever matches none. Builders work alike: they mix their stuffs, fix the point that carries
 * the lantern, and put body, face, limbs and lantern into one flat list. Only the animals look at
 * the words again, for details such as an umbrella.
 */
import { stuffOf } from '../corner/furniture'
import { block, drum, egg, ring, rod, wheel } from '../corner/solids'
import { ANIMAL, buildAnimal } from './buildAnimal'
import { ball, below, buildFace, buildLantern, buildLegs, INK, type Place, type Spirit, WHITE } from './parts'

/**
 * The spout takes the part of an arm: two rods that meet at 0.42, 0.52 with the same thickness of
 * 0.052, and the lantern hangs from the tip. The face is at 0.272, just in front of a belly that
 * is 0.27 deep; further back, the glaze would swallow it.
 */
function buildTeapot(): Spirit {
  const glaze = stuffOf('#3d8f96', { gloss: 0.8 })
  const cream = stuffOf('#f6e8cc', { gloss: 0.6 })
  const tip: Place = [0.5, 0.7, 0.02]
  return {
    lantern: below(tip),
    solids: [
      egg([0, 0.46, 0], [0.31, 0.26, 0.27], glaze),
      egg([0, 0.69, 0], [0.17, 0.06, 0.16], cream),
      ball([0, 0.78, 0], 0.045, stuffOf('#d9a13c', { gloss: 0.7 })),
      ring([0, 0.68, 0], 0.165, 0.018, stuffOf('#d9a13c', { gloss: 0.7 })),
      rod([0.25, 0.4, 0], [0.42, 0.52, 0.01], 0.075, glaze, 0.052),
      rod([0.42, 0.52, 0.01], tip, 0.052, glaze, 0.036),
      wheel([-0.36, 0.48, 0], 0.135, 0.032, cream),
      ...buildFace([0, 0.46, 0.272], 0.17, { bend: 0.42 }),
      ...buildLegs(0.12, 0.25),
      ...buildLantern(tip),
    ],
  }
}

/**
 * It lies on its cushion and so gets no legs. The tail is one egg above and one below the middle,
 * at heights of 0.588 and 0.372. The nightcap is a chain of three rods, each as thick at its start
 * as the last one at its end, from 0.135 down to 0.022, with a bobble where it hangs over.
 */
function buildCarp(): Spirit {
  const scales = stuffOf('#fdf3e4', { gloss: 0.5 })
  const koi = stuffOf('#e8682c', { gloss: 0.5 })
  const cap = stuffOf('#4a6aa8', { grain: 'cloth' })
  // The end of the fin, and what the lantern hangs from.
  const fin: Place = [0.44, 0.42, 0.16]
  return {
    lantern: below(fin),
    solids: [
      // It sleeps on a cushion.
      egg([0, 0.12, 0], [0.34, 0.125, 0.22], stuffOf('#7a4a68', { grain: 'cloth' })),
      egg([0, 0.46, 0], [0.33, 0.235, 0.21], scales),
      egg([-0.2, 0.53, 0.03], [0.15, 0.165, 0.165], koi),
      egg([0.22, 0.45, 0], [0.125, 0.17, 0.165], koi),
      egg([0.02, 0.26, 0.06], [0.13, 0.05, 0.11], koi),
      ...[0.16, -0.11].map(up => egg([-0.42, 0.46 + up * 0.8, -0.04], [0.14, 0.09, 0.03], koi)),
      egg([-0.33, 0.47, -0.03], [0.11, 0.08, 0.06], scales),
      rod([0.24, 0.39, 0.1], fin, 0.05, koi, 0.024),
      rod([-0.2, 0.36, 0.14], [-0.27, 0.25, 0.2], 0.055, koi, 0.02),
      ...buildFace([0, 0.47, 0.214], 0.19, { isAsleep: true, bend: 0.3 }),
      ring([0.05, 0.665, 0], 0.135, 0.035, WHITE),
      rod([0.05, 0.68, 0], [0.13, 0.86, 0], 0.135, cap, 0.075),
      rod([0.13, 0.86, 0], [0.29, 0.86, 0.02], 0.075, cap, 0.036),
      rod([0.29, 0.86, 0.02], [0.36, 0.75, 0.03], 0.036, cap, 0.022),
      ball([0.37, 0.71, 0.03], 0.05, WHITE),
      ...buildLantern(fin),
    ],
  }
}

function buildMachine(): Spirit {
  const paint = stuffOf('#c23a34', { gloss: 0.5 })
  const steel = stuffOf('#e6e0d6', { gloss: 0.5 })
  const hand: Place = [0.4, 0.56, 0.14]
  // Five stuffs, made once and used in both rows.
  const drinks = ['#3f8f6a', '#e8a33c', '#4a78b8', '#d9564a', '#8a5aa0'].map(colour =>
    stuffOf(colour, { gloss: 0.6 }),
  )
  // Steps of 2 through five colours meet each of them once: the upper row is 0, 2, 4, 1, 3 and the
  // lower one 1, 3, 0, 2, 4, so no can stands above its like. Things on the front are stacked by
  // depth, first the lit panel at 0.165, then cans and shelves at 0.185. The front is flat, hence
  // a face with a `bend` of 0.
  return {
    lantern: below(hand),
    solids: [
      block([0, 0.58, 0], [0.26, 0.4, 0.17], paint, { round: 0.05 }),
      block([0, 0.79, 0.165], [0.205, 0.13, 0.012], stuffOf('#fff0c8', { glow: 1 }), { round: 0.01 }),
      ...[0, 1].flatMap(row => [
        ...drinks.map((_, index) =>
          drum(
            [(index - 2) * 0.078, 0.805 - row * 0.115, 0.185],
            { low: 0.025, tall: 0.08, round: 0.01 },
            drinks[(index * 2 + row) % drinks.length],
          ),
        ),
        block([0, 0.8 - row * 0.115, 0.185], [0.2, 0.005, 0.03], steel),
      ]),
      block([0, 0.28, 0.168], [0.13, 0.032, 0.01], INK, { round: 0.01 }),
      ...buildFace([0, 0.49, 0.172], 0.15, { bend: 0 }),
      rod([0.25, 0.5, 0.05], hand, 0.03, steel, 0.026),
      rod([-0.25, 0.5, 0.05], [-0.38, 0.62, 0.1], 0.03, steel, 0.026),
      ...[hand, [-0.38, 0.62, 0.1] as Place].map(place => ball(place, 0.04, WHITE)),
      ...buildLegs(0.13, 0.2),
      ...buildLantern(hand),
    ],
  }
}

/** A robot from a toy shop, wound up. */
function buildRobot(): Spirit {
  const steel = stuffOf('#8fa9b5', { gloss: 0.6 })
  const dark = stuffOf('#4a5a66', { gloss: 0.5 })
  const red = stuffOf('#d9513c', { gloss: 0.6 })
  // Must stay the end of the arm below, as the red ball of the hand and the lantern use it too.
  const hand: Place = [0.34, 0.42, 0.14]
  // Buttons sit at -0.055, 0 and 0.055. The face needs 0.162 to lie before its white plate, which
  // is at 0.148 and 0.01 thick. The other hand is written out twice, for arm and ball, and both
  // have to change together; `as Place` keeps it a triple, where a bare array would be any number
  // of numbers.
  return {
    lantern: below(hand),
    solids: [
      block([0, 0.38, 0], [0.17, 0.16, 0.12], steel, { round: 0.035 }),
      block([0, 0.37, 0.118], [0.095, 0.07, 0.01], dark, { round: 0.008 }),
      ...['#e8b53c', '#5fb08a', '#d9513c'].map((colour, index) =>
        ball([(index - 1) * 0.055, 0.38, 0.128], 0.019, stuffOf(colour, { gloss: 0.7 })),
      ),
      block([0, 0.72, 0], [0.21, 0.155, 0.15], steel, { round: 0.05 }),
      block([0, 0.71, 0.148], [0.165, 0.105, 0.01], WHITE, { round: 0.01 }),
      ...buildFace([0, 0.71, 0.162], 0.13, { bend: 0 }),
      rod([0, 0.86, 0], [0, 0.98, 0], 0.012, dark),
      ball([0, 1, 0], 0.035, red),
      ...[-1, 1].map(side => rod([side * 0.2, 0.72, 0], [side * 0.25, 0.72, 0], 0.045, red)),
      rod([0.16, 0.46, 0.03], hand, 0.032, dark, 0.028),
      rod([-0.16, 0.46, 0.03], [-0.3, 0.56, 0.08], 0.032, dark, 0.028),
      ...[hand, [-0.3, 0.56, 0.08] as Place].map(place => ball(place, 0.042, red)),
      ...buildLegs(0.09, 0.24),
      ...buildLantern(hand),
    ],
  }
}

/** Whatever nobody has seen before lives in a paper lantern. */
function buildLight(): Spirit {
  // The body itself is the light, so nothing is carried: `lantern` is a place in front of the
  // belly, and `buildLantern` isn't called.
  const wood = stuffOf('#5a3426', { gloss: 0.3 })
  return {
    lantern: [0, 0.5, 0.5],
    solids: [
      egg([0, 0.5, 0], [0.29, 0.27, 0.27], stuffOf('#ff9d58', { glow: 1, grain: 'paper' })),
      drum([0, 0.74, 0], { low: 0.13, tall: 0.05, round: 0.01 }, wood),
      drum([0, 0.21, 0], { low: 0.13, tall: 0.05, round: 0.01 }, wood),
      wheel([0, 0.87, 0], 0.07, 0.012, wood),
      ...[-1, 1].map(side => rod([side * 0.27, 0.46, 0.04], [side * 0.38, 0.58, 0.08], 0.03, WHITE, 0.036)),
      ...buildFace([0, 0.5, 0.276], 0.17, { bend: 0.4 }),
      ...buildLegs(0.09, 0.22),
    ],
  }
}

/**
 * The first match wins, and animals come first: a fox with a teapot is a fox. Builders that don't
 * need the words simply leave out the parameter.
 */
const SPIRITS: [RegExp, (shape: string) => Spirit][] = [
  [ANIMAL, buildAnimal],
  [/robot/, buildRobot],
  [/teapot|kettle/, buildTeapot],
  [/carp|fish|koi/, buildCarp],
  [/vending machine/, buildMachine],
]

/**
 * Never fails for want of a match: `find` then gives undefined, and `buildLight` takes over.
 */
export function buildSpirit(shape: string): Spirit {
  return (SPIRITS.find(([words]) => words.test(shape))?.[1] ?? buildLight)(shape)
}
