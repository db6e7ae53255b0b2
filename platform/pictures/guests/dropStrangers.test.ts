/*
 * Adds two blocks to the figure and checks which one dropStrangers reaches from nose or bottom
 * row.
 */
import { expect, test } from 'vitest'
import { dropStrangers } from './dropStrangers'
import { createTestPhoto } from './testPhoto'

test("an arm that reaches into the photo goes, somebody's own body and what stands before them stay", () => {
  const photo = createTestPhoto()
  const { width, height, figure } = photo.seen
  const mark = (x: number, y: number) => {
    for (let row = y; row < Math.min(height, y + 20); row++)
      figure.fill(1, row * width + x, row * width + x + 15)
    return (y + 10) * width + x + 5
  }
  // The bag's 20 rows end on the bottom row, where the flood starts; the arm's end at row 79.
  const [arm, bag, face] = [mark(285, 60), mark(2, height - 20), 140 * width + 150]
  const { seen } = dropStrangers(photo)
  expect([arm, bag, face].map(pixel => seen.figure[pixel])).toEqual([0, 1, 1])
})
