import { type Colour, colourBefore } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { BIRDS } from './birds'
import { BUILDINGS } from './buildings'
import { CLOTHES } from './clothes'
import { FOOD } from './food'
import { FURNITURE } from './furniture'
import { PLANTS } from './plants'
import type { Thing } from './Thing'
import { TOOLS } from './tools'
import { TOYS } from './toys'
import { BOATS, VEHICLES } from './vehicles'

const THINGS: Thing[] = [
  ...BUILDINGS,
  ...BIRDS,
  ...TOYS,
  ...TOOLS,
  ...VEHICLES,
  ...CLOTHES,
  ...FOOD,
  ...PLANTS,
  ...FURNITURE,
  ...BOATS,
]

type FoundThing = { draw: (pen: Pen) => void; at: number }

/** The things that the words name, in the order of the words. */
export function findThings(words: string, things = THINGS): FoundThing[] {
  const found = things.flatMap(([pattern, usual, draw]) => {
    const at = words.search(pattern)
    if (at < 0) return []
    const colour: Colour = colourBefore(words, pattern) ?? usual
    return { at, draw: (pen: Pen) => draw(pen, colour) }
  })
  return found.toSorted((first, second) => first.at - second.at)
}

/** The kind of boat that the words ask for; a sailing boat where they only speak of the sea. */
export function findBoat(words: string): FoundThing | undefined {
  return findThings(words, BOATS.filter(([pattern]) => pattern.test(words)).slice(0, 1))[0]
}

export function findVehicle(words: string): FoundThing | undefined {
  return findThings(words, VEHICLES)[0]
}
