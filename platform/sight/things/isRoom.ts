import type { FoundThing } from './findThings'

/** Chairs, sofas, beds, tables, screens, stoves and books, as the net for things knows them. */
const FURNITURE = [56, 57, 59, 60, 61, 62, 63, 66, 68, 69, 71, 72, 73, 75]
const SURE = 0.36

export const isRoom = (things: FoundThing[]) =>
  things.some(({ kind, score }) => score > SURE && FURNITURE.includes(kind))
