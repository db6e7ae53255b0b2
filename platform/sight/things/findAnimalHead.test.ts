/*
 * Draws a synthetic animal as an ellipse plus a disc and checks that findAnimalHead puts its box
 * near the disc, and that it finds none when the caller does not vouch for an animal.
 */
import { expect, test } from 'vitest'
import type { Seen } from '../Seen'
import { findAnimalHead } from './findAnimalHead'

const [WIDTH, HEIGHT] = [480, 360]

/** A body, and a round head at one end of it. */
function shapeAnimal(x: number, y: number): Seen {
  const figure = new Float32Array(WIDTH * HEIGHT).map((_, pixel) => {
    const [column, row] = [pixel % WIDTH, Math.floor(pixel / WIDTH)]
    const isBody = Math.hypot((column - 240) / 110, (row - 220) / 56) < 1
    return isBody || Math.hypot(column - x, row - y) < 42 ? 1 : 0
  })
  return { width: WIDTH, height: HEIGHT, figure, fine: figure, faces: [] }
}

test.each([
  ['standing, to the right', 350, 130],
  ['standing, to the left', 130, 130],
  ['lying', 110, 215],
])('the head of an animal is found: %s', async (_, x, y) => {
  // Every pixel is alike, so only the outline shows where the head is.
  const grey = { data: new Uint8Array(WIDTH * HEIGHT * 3).fill(128), width: WIDTH, height: HEIGHT }
  const head = await findAnimalHead(grey, shapeAnimal(x, y), true)
  // A missing head counts as a box at 0, 0, at least 184 pixels off, and so fails.
  expect(
    Math.hypot((head?.x ?? 0) + (head?.width ?? 0) / 2 - x, (head?.y ?? 0) + (head?.height ?? 0) / 2 - y),
  ).toBeLessThan(30)
  // Nobody looks for the head of a thing.
  expect(await findAnimalHead(grey, shapeAnimal(x, y))).toBeUndefined()
})
