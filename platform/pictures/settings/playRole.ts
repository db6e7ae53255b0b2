import { findCostume } from '../words/cast/costumes'
import { invite } from '../words/cast/invite'
import { drawWords } from '../words/drawWords'
import type { Noun, Reading } from '../words/reading/readPrompt'
import { findPeople, type GuestScene, showGuest } from './showGuest'

const isAnimal = (noun: Noun) => invite(noun)?.kind === 'animal'
const DONE = /riding|holding|eating|wearing|reading/

/** Whether the words have a part for somebody: a knight, a surfer, whoever rides a dragon. */
export function hasRole({ act, nouns }: Reading): boolean {
  return Boolean(
    act ||
      nouns.some(({ kind, name, link }) => DONE.test(link ?? '') || (kind === 'person' && findCostume(name))),
  )
}

/** Whether the words put an animal beside somebody: the photo alone would leave it out. */
export const hasCompany = ({ nouns }: Reading) => nouns.some(isAnimal)

/** Whether the words want an animal elsewhere than where its photo shows it. */
export const hasPart = (reading: Reading) => hasRole(reading) || reading.nouns.some(noun => !isAnimal(noun))

/** Those in the photos do what the words say, with their own heads. */
export function playRole(scene: GuestScene) {
  const cast = findPeople(scene)
  const [guest] = scene.guests
  if (scene.reading && !cast.length && guest?.figure) return drawWords(scene, scene.reading, [], guest)
  if (!scene.reading || !cast.length) return void showGuest(scene, ({ pen }) => pen.cover('#e9dccb'))
  drawWords(scene, scene.reading, cast)
}
