/*
 * Checks the layout arithmetic on a file of 1000 by 500 shown in a place of 400 by 800: fitting
 * it, framing a ratio, mapping the frame back to file pixels, and holding a dragged picture over
 * its frame.
 */
import { expect, test } from 'vitest'
import { cropFrame, cutOf, fitPicture, resist, settle } from './layout'

const PLACE = { width: 400, height: 800 }
const FILE = { width: 1000, height: 500 }
/**
 * With 56 pixels kept free the scale is 344 / 1000, which gives a height of 172 and margins of 28
 * and 314.
 */
const PICTURE = { x: 28, y: 314, width: 344, height: 172 }

const rounded = (box: object) =>
  Object.fromEntries(Object.entries(box).map(([name, value]) => [name, Math.round(value * 100) / 100]))

test('a picture lies in the middle, as large as its place allows', () => {
  expect(fitPicture(PLACE, FILE, { width: 0, height: 32 })).toEqual({ x: 0, y: 300, width: 400, height: 200 })
  expect(rounded(fitPicture(PLACE, FILE, { width: 56, height: 0 }))).toEqual(PICTURE)
})

test.each([
  [0, PICTURE, 500],
  [1, { x: 114, y: 314, width: 172, height: 172 }, 1000],
  [9 / 16, { x: 151.63, y: 314, width: 96.75, height: 172 }, 1778],
  [3 / 2, { x: 71, y: 314, width: 258, height: 172 }, 667],
])('a frame of %d is as large as the picture, and is cut out to the pixel', (ratio, frame, height) => {
  const found = cropFrame(ratio, PICTURE)
  expect(rounded(found)).toEqual(frame)
  const cut = cutOf(FILE, PICTURE, found)
  // The height of the cut once it is enlarged to the file's full width: 1000 * 16 / 9 rounds to
  // 1778.
  expect(Math.round((FILE.width * cut.height) / cut.width)).toBe(height)
})

test('the picture resists a finger that would uncover the frame, and glides back', () => {
  const frame = cropFrame(1, PICTURE)
  const pulled = { x: frame.x + 50, y: PICTURE.y }
  // Of the 50 pixels beyond the range, a fifth is let through.
  expect(resist(pulled, PICTURE, frame)).toEqual({ x: frame.x + 10, y: PICTURE.y })
  expect(settle(pulled, PICTURE, frame)).toEqual({ x: frame.x, y: PICTURE.y })
  const fine = { x: frame.x - 20, y: PICTURE.y }
  expect(settle(fine, PICTURE, frame)).toEqual(fine)
})
