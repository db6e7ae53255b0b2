/*
 * Checks dropHaze on a plane with a certain strip on the left and a half-sure one far to its
 * right, with one face and with two.
 */
import { expect, test } from 'vitest'
import { createTestPhoto } from '../pictures/guests/testPhoto'
import { dropHaze } from './dropHaze'

test.each([
  ['beside somebody alone is no part of them', 1, 0],
  ['below one of several faces is whoever stands behind the others', 2, 1],
])('what is half there %s', (_, count, expected) => {
  const { seen } = createTestPhoto()
  const [face] = seen.faces
  const width = 900
  const behind = { ...face, points: face.points.map(([x, y]): [number, number] => [x + 500, y]) }
  const figure = new Float32Array(width * 400)
  for (let y = 0; y < 400; y++) {
    figure.fill(1, y * width, y * width + 300)
    figure.fill(0.5, y * width + 560, y * width + 740)
  }
  // With one face the 0.5 falls to 0; a second chin above it lifts it to 1.
  dropHaze(figure, width, [face, behind].slice(0, count))
  expect(figure[390 * width + 650]).toBeCloseTo(expected)
})
