/*
 * Checks each move on five elements named a to e, including those already at the end they move
 * towards, and that the order of the ids doesn't matter.
 */
import { expect, it } from 'vitest'
import { arrange, type Move } from './arrange'

const elements = Array.from('abcde', id => ({ className: 'Rect', attrs: { id } }))

it.each<[string, Move, string]>([
  ['b', 'up', 'acbde'],
  ['bc', 'up', 'adbce'],
  ['bd', 'down', 'badce'],
  ['de', 'up', 'abcde'],
  ['ab', 'down', 'abcde'],
  ['db', 'top', 'acebd'],
  ['db', 'bottom', 'bdace'],
])('%s moves %s', (ids, move, order) => {
  expect(
    arrange(elements, [...ids], move)
      .map(({ attrs }) => attrs.id)
      .join(''),
  ).toBe(order)
})
