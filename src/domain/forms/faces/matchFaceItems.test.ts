// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { createFormItem } from '../model/createFormItem'
import { isPositionCnet } from '../model/FormItem'
import { matchFaceItems } from './matchFaceItems'

i18n.init('en-US', english)

/** Faces by their letters; those in capitals have the creator's own picture. */
const face = (id: string, position: number) => {
  // The letter serves as the id, so the result can be read as a word; its place in the word is the
  // position.
  return { ...createFormItem('cnet'), id, position, isLock: id === id.toUpperCase() }
}

// With `aBcDE` and 3, E and D go. With `abCd` and 1, the locked C goes first, then d and b from
// the end. A plus is an item made anew.
test.each([
  ['a first photo', '', 2, '++'],
  ['as many faces', 'aB', 2, 'aB'],
  ['more faces', 'ab', 4, 'ab++'],
  ['fewer, and the locked ones go first, from the end', 'aBcDE', 3, 'aBc'],
  ['fewer than stay open', 'abCd', 1, 'a'],
])('%s', (_case, present, count, result) => {
  const reference = createFormItem('cnet')
  const items = matchFaceItems([reference, ...[...present].map(face)], count)
  const faces = items.filter(isPositionCnet)
  expect(faces.map(({ id }) => (present.includes(id) ? id : '+')).join('')).toBe(result)
  // Positions must run from 0 without gaps, also after an item from the middle has gone.
  expect(faces.map(({ position }) => position)).toEqual(faces.map((_, index) => index))
  // A reference without a position is no face, so it is neither counted nor removed.
  expect(items[0].id).toBe(reference.id)
})
