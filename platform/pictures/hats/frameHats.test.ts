/*
 * Adds an arm at one side of a test photo and checks that the frame stops at that side and at the
 * bottom, yet starts above the hat.
 */
import { expect, test } from 'vitest'
import { createTestPhoto } from '../guests/testPhoto'
import { frameHats } from './frameHats'

/**
 * Framing reads only a hat's box, so its sheets can stay empty.
 */
const SHEET = { file: Buffer.alloc(0), width: 1, height: 1 }
const HAT = { front: SHEET, behind: SHEET, box: { x: 30, y: 10, width: 240, height: 90 } }

test.each([
  ['left', (x: number) => x < 40],
  ['right', (x: number) => x > 260],
])('whom a photo cuts off on the %s ends at the edge of the picture, with a whole hat', (side, isArm) => {
  const { raster, seen } = createTestPhoto()
  // From row 250 down, a strip along one side counts as figure, so the body touches that edge.
  const figure = seen.figure.map((value, pixel) =>
    pixel > seen.width * 250 && isArm(pixel % seen.width) ? 1 : value,
  )
  const part = frameHats({ raster, seen: { ...seen, figure }, hats: [HAT] }, { width: 900, height: 900 })
  // Only the cut side is held to the photo; the other may reach beyond it.
  if (side === 'left') expect(part.x).toBeGreaterThanOrEqual(0)
  else expect(part.x + part.width).toBeLessThanOrEqual(seen.width)
  expect(part.y + part.height).toBeLessThanOrEqual(seen.height)
  // May be negative: with the hat's top at 10, air above it can start outside the photo.
  expect(part.y).toBeLessThan(HAT.box.y)
})
