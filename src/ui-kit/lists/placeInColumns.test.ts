/*
 * Checks how a width turns into a number of columns, how cards are dealt out to them and how they
 * are read back row by row.
 */
import { expect, test } from 'vitest'
import { countColumns, interleaveColumns, placeInColumns } from './placeInColumns'

const rules = (...ranges: [number, number][]) =>
  ranges.map(([minWidth, maxWidth]) => ({ minWidth, maxWidth }))
const STEPS = rules([0, 300], [301, 600], [601, 1000])
const GAPS = rules([0, 0], [544, 796], [796, 1048])

test.each([
  ['beyond the last rule', STEPS, 1200, 3],
  ['within the first', STEPS, 200, 1],
  ['where no rule holds', GAPS, 500, 1],
  ['where two rules hold, the later one', GAPS, 796, 3],
])('the number of columns: %s', (_, options, width, count) => {
  expect(countColumns(options, width)).toBe(count)
})

test('cards of one height are read row by row', () => {
  const cards = ['a', 'b', 'c', 'd', 'e'].map(name => ({ name, width: 1, height: 1 }))
  // The second rule gives two columns of 200 px, so each square card adds 200: a and b start at 0,
  // c takes the first column on the tie at 200, and e begins at 400.
  const columns = placeInColumns(cards, rules([0, 0], [1, 400]), 400)
  const namesOf = (list: { name: string }[]) => list.map(({ name }) => name).join('')
  expect(columns.map(namesOf)).toEqual(['ace', 'bd'])
  expect(namesOf(interleaveColumns(columns))).toBe('abcde')
  expect(columns[0].map(({ scrollTop }) => scrollTop)).toEqual([0, 200, 400])
})
