/*
 * Checks the order in which colours are handed out and how stored or unknown colour names are
 * read.
 */
import { expect, it } from 'vitest'
import { ColorPool } from './ColorPool'
import { COLOR_NAMES, colorOf, normalizeColorName } from './flowColors'

it('hands out the least used colour, the first one on a tie', () => {
  // VIOLET and EMERALD count one use each, so the first two unused names come next.
  const pool = new ColorPool(['VIOLET', 'EMERALD'])
  expect([pool.takeColor(), pool.takeColor()]).toEqual(['COBALT', 'RUST'])
  const fresh = new ColorPool([])
  expect([...COLOR_NAMES, 'VIOLET'].map(() => fresh.takeColor())).toEqual([...COLOR_NAMES, 'VIOLET'])
})

// `constructor` is a property that plain objects inherit; it must not pass for a colour name.
it.each([
  ['sky', 'VIOLET'],
  ['orange', 'COBALT'],
  ['COBALT', 'COBALT'],
  ['constructor', 'VIOLET'],
  [undefined, 'VIOLET'],
])('reads the stored colour %s as %s', (stored, name) => {
  expect(normalizeColorName(stored)).toBe(name)
})

it('a colour that nobody knows is grey', () => {
  expect(colorOf('unknown', 'dark')).toBe('rgba(152, 162, 179, 1)')
})
