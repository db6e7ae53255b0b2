import type { Look } from '../people/Look'
import type { Actor } from './Actor'
import { perform } from './invitePerson'

const HOOD = 1.42

/** Somebody in the costume of an animal, whose head is the hood. */
export function disguise(
  { noun }: Actor,
  look: Look,
  { coat, drawHead }: NonNullable<Actor['upright']>,
): Actor {
  return perform(noun, {
    ...look,
    outfit: 'hoodie',
    cloth: coat,
    trousers: coat,
    below: 'trousers',
    sleeves: 'long',
    hat: undefined,
    drawOnHead: undefined,
    drawBehind: pen => pen.place({ x: 150 * (1 - HOOD), y: -142, scale: HOOD }, () => drawHead(pen)),
  })
}
