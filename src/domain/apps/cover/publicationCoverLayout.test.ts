/*
 * Checks the pure geometry of the cover with plain numbers, without a canvas: where texts break,
 * how inputs share their half and which part of a picture is kept.
 */
import { expect, test } from 'vitest'
import { cropToFill, placeInputs, wrapText } from './publicationCoverLayout'

/**
 * Counts whole characters, as `wrapText` walks them: a moon is 10 wide, though its `length` is 2.
 */
const tenPixelsEach = (line: string) => [...line].length * 10

test.each([
  ['fits', 'a red boat', ['a red boat']],
  ['is longer than a line', 'one two three four', ['one two th', 'ree four']],
  ['fills its lines', 'abcdefghij'.repeat(3), ['abcdefghij', 'abcdefghij', 'abcdefghij']],
  ['is too long', 'abcdefghij'.repeat(4), ['abcdefghij', 'abcdefghij', 'abcdefg...']],
  ['has signs of two halves', '🌙'.repeat(11), ['🌙'.repeat(10), '🌙']],
])('a text that %s', (_, text, lines) => {
  expect(wrapText(text, 100, tenPixelsEach)).toEqual(lines)
})

test('inputs fill the left half, however many they are', () => {
  for (const count of [1, 2, 3, 4]) {
    const boxes = placeInputs(count)
    // Equal areas alone would not rule out overlaps. Halves such as 299.5 add up exactly, so no
    // rounding is needed.
    const area = boxes.reduce((sum, { width, height }) => sum + width * height, 0)
    expect([boxes.length, area]).toEqual([count, 599 * 630])
  }
})

test.each([
  ['wider', { width: 400, height: 100 }, { x: 150, y: 0, width: 100, height: 100 }],
  ['taller', { width: 100, height: 300 }, { x: 0, y: 40, width: 100, height: 100 }],
])('a picture that is %s than its place is cut, but no heads', (_, picture, crop) => {
  expect(cropToFill(picture, { x: 7, y: 7, width: 50, height: 50 })).toEqual(crop)
})
