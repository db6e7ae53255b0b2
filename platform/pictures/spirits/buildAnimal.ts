/*
 * Builds a sitting animal out of simple solids, measured in metres: x goes sideways, y up and z
 * towards the viewer. A table turns the words of a shape into colours and kinds of ears, snout and
 * tail; the body is the same for all of them. Ears, tail and umbrella come from helpers that
 * return their own solids, and these are spread into one list. The pattern that recognises animals
 * is made from the same table, so both agree.
 */
import { stuffOf } from '../corner/furniture'
import { drum, egg, ring, rod, type Solid, type Stuff } from '../corner/solids'
import type { Colour } from '../kit/colours'
import { ball, below, buildLantern, CHEEK, INK, type Place, type Spirit, STRING, WHITE } from './parts'

type Look = {
  coat: Colour
  /** Belly, cheeks and the tip of the tail. */
  pale: Colour
  paws: Colour
  ears: 'pointed' | 'round' | 'long' | 'hanging'
  /** How far the nose is from the face, in metres. */
  snout: number
  tail: 'bushy' | 'thin' | 'short'
}

/**
 * The first row that matches wins, so a panda bear is a panda, as long as that row stays above the
 * bear. Patterns are tied to the beginning of a word but not to its end: `foxes` counts as well.
 */
const LOOKS: [RegExp, Look][] = [
  [/\bfox/, look('#e8823c', '#fff0d8', '#4a2a24', 'pointed', 0.095, 'bushy')],
  [/\b(?:cat|kitten)/, look('#8a8f9c', '#f6f0e8', '#f6f0e8', 'pointed', 0.03, 'thin')],
  [/\bwolf|\bhusky/, look('#7d8794', '#eef0f2', '#4a525e', 'pointed', 0.1, 'bushy')],
  [/\b(?:dog|puppy)/, look('#c98e54', '#fbeed8', '#fbeed8', 'hanging', 0.085, 'thin')],
  [/\bpanda/, look('#f6f2ea', '#fffdf8', '#2a262c', 'round', 0.05, 'short')],
  [/\bbear/, look('#9a6a44', '#e8cda4', '#6a4630', 'round', 0.07, 'short')],
  [/\b(?:mouse|rat|hamster)/, look('#b5a9a4', '#f8eee6', '#e8b0a8', 'round', 0.07, 'thin')],
  [/\b(?:rabbit|hare|bunny)/, look('#e6d8c8', '#fffaf2', '#fffaf2', 'long', 0.04, 'short')],
  [/\b(?:raccoon|tanuki|badger)/, look('#8a7a6c', '#f0e6d6', '#3a302c', 'round', 0.08, 'bushy')],
]

/**
 * A new row above is recognised without a change here. Only the source of a pattern is taken over;
 * a flag on a row would be lost.
 */
export const ANIMAL = new RegExp(LOOKS.map(([words]) => words.source).join('|'))

/**
 * Has to stay a function declaration: `LOOKS` calls it further up while the module loads, when a
 * constant would not be set yet.
 */
function look(
  coat: Colour,
  pale: Colour,
  paws: Colour,
  ears: Look['ears'],
  snout: number,
  tail: Look['tail'],
): Look {
  return { coat, pale, paws, ears, snout, tail }
}

/** Sits up, with a red scarf and a lantern, and an umbrella if it was asked to bring one. */
export function buildAnimal(shape: string): Spirit {
  // Words without a known animal get the first row, so the order also decides that the fox is the
  // fallback. What is left in `colours` is coat, pale and paws.
  const { ears, tail, snout, ...colours } = (LOOKS.find(([words]) => words.test(shape)) ?? LOOKS[0])[1]
  const coat = stuffOf(colours.coat, { grain: 'cloth' })
  const pale = stuffOf(colours.pale, { grain: 'cloth' })
  const paws = stuffOf(colours.paws)
  const red = stuffOf('#c8322e', { grain: 'cloth', gloss: 0.15 })
  // Arm, paw and lantern all start from this place; moving it moves them together.
  const hand: Place = [-0.29, 0.4, 0.17]
  // Pairs are mirrored by `side`, except for the glint in the eyes, which is shifted by 0.008 to
  // the same side in both, as from one light. The nose follows the snout: a fox's snout ends at
  // 0.13 + 0.095 = 0.225, and its nose is at 0.252. Round ears get the stuff of the paws, which
  // gives a panda its dark ears.
  return {
    lantern: below(hand),
    solids: [
      egg([0, 0.24, 0], [0.165, 0.22, 0.145], coat),
      egg([0, 0.23, 0.045], [0.115, 0.175, 0.12], pale),
      egg([0, 0.56, 0.02], [0.215, 0.17, 0.165], coat),
      ...[-1, 1].flatMap(side => [
        egg([side * 0.1, 0.5, 0.075], [0.105, 0.075, 0.095], pale),
        egg([side * 0.085, 0.04, 0.09], [0.062, 0.045, 0.08], paws),
        egg([side * 0.085, 0.585, 0.172], [0.024, 0.033, 0.016], INK),
        ball([side * 0.085 - 0.008, 0.599, 0.186], 0.008, WHITE),
        egg([side * 0.15, 0.525, 0.13], [0.034, 0.022, 0.03], CHEEK),
        ...buildEar(side, ears, ears === 'round' ? paws : coat, pale),
      ]),
      rod([0, 0.505, 0.13], [0, 0.495, 0.13 + snout], 0.062, pale, 0.034),
      ball([0, 0.515, 0.157 + snout], 0.025, INK),
      ring([0, 0.405, 0.01], 0.115, 0.034, red),
      ...buildTail(tail, coat, pale),
      rod([-0.13, 0.34, 0.05], hand, 0.044, coat, 0.036),
      ball(hand, 0.042, paws),
      rod([0.13, 0.34, 0.05], [0.235, 0.42, 0.15], 0.044, coat, 0.036),
      ball([0.235, 0.42, 0.15], 0.042, paws),
      ...(/umbrella/.test(shape) ? buildUmbrella(red) : []),
      ...buildLantern(hand),
    ],
  }
}

function buildEar(side: number, ears: Look['ears'], coat: Stuff, pale: Stuff): Solid[] {
  if (ears === 'round')
    return [
      egg([side * 0.155, 0.705, 0], [0.07, 0.07, 0.035], coat),
      egg([side * 0.155, 0.7, 0.022], [0.042, 0.042, 0.02], pale),
    ]
  if (ears === 'hanging') return [egg([side * 0.215, 0.56, 0.03], [0.05, 0.125, 0.07], coat)]
  // Pointed and long ears are the same two rods; long ones reach up to 1.02 with a blunt end,
  // pointed ones to 0.83 and nearly to a tip. The pale inside is further in front, or the coat
  // would hide it.
  const [top, wide] = ears === 'long' ? [1.02, 0.048] : [0.83, 0.066]
  const end = ears === 'long' ? 0.04 : 0.014
  return [
    rod([side * 0.125, 0.66, 0], [side * 0.175, top, -0.01], wide, coat, end),
    rod([side * 0.128, 0.68, 0.035], [side * 0.167, top - 0.05, 0.02], wide * 0.55, pale, end * 0.7),
  ]
}

/**
 * It sits behind the body but reaches out on the side away from the lantern, where it can be seen
 * from the front.
 */
function buildTail(tail: Look['tail'], coat: Stuff, pale: Stuff): Solid[] {
  if (tail === 'short') return [ball([0.14, 0.14, -0.12], 0.06, pale)]
  if (tail === 'thin')
    return [
      rod([0.1, 0.1, -0.1], [0.32, 0.12, -0.1], 0.03, coat),
      rod([0.32, 0.12, -0.1], [0.37, 0.3, -0.08], 0.03, coat, 0.026),
    ]
  // Each rod starts where the last one ended, at about the same thickness, so that the joints
  // don't show.
  return [
    rod([0.1, 0.13, -0.1], [0.3, 0.17, -0.12], 0.05, coat, 0.085),
    rod([0.3, 0.17, -0.12], [0.38, 0.33, -0.1], 0.085, coat, 0.072),
    rod([0.38, 0.33, -0.1], [0.34, 0.48, -0.08], 0.07, pale, 0.012),
  ]
}

/**
 * The stick passes close to the raised paw at 0.235, 0.42, 0.15 on its way up; whoever moves one
 * has to move the other. Canopy and knob share `middle` with its upper end.
 */
function buildUmbrella(paper: Stuff): Solid[] {
  const middle = 0.1
  return [
    rod([0.245, 0.32, 0.16], [middle, 1.17, -0.02], 0.011, STRING),
    drum([middle, 0.93, -0.02], { low: 0.42, high: 0.05, tall: 0.2, round: 0.012 }, paper),
    ball([middle, 1.17, -0.02], 0.018, STRING),
  ]
}
