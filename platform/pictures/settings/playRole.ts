import { findCostume } from '../words/cast/costumes'
import { drawWords } from '../words/drawWords'
import type { Reading } from '../words/reading/readPrompt'
import { findPeople, type GuestScene, showGuest } from './showGuest'

const DONE = /riding|holding|eating|wearing|reading/

/** Whether the words have a part for somebody: a knight, a surfer, whoever rides a dragon. */
export function hasRole({ act, nouns }: Reading): boolean {
  return Boolean(
    act ||
      nouns.some(({ kind, name, link }) => DONE.test(link ?? '') || (kind === 'person' && findCostume(name))),
  )
}

/** Those in the photos do what the words say, with their own heads. */
export function playRole(scene: GuestScene) {
  const cast = findPeople(scene)
  if (!scene.reading || !cast.length) return void showGuest(scene, ({ pen }) => pen.cover('#e9dccb'))
  drawWords(scene, scene.reading, cast)
}
