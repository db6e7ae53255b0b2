/*
 * Folds an evenly grey picture, so whatever differs in brightness afterwards comes from the folds
 * alone.
 */
import { expect, test } from 'vitest'
import { foldCloth } from './foldCloth'

test('plain cloth lies in light and shade, without a crack between two folds', () => {
  const [width, height] = [600, 500]
  const flat = { width, height, data: new Uint8Array(width * height * 3).fill(150) }
  const { data } = foldCloth(flat, { x: 300, chin: 0, length: 100 })
  const lights = data.filter((_, at) => at % 3 === 0)
  const steps = lights.map((light, pixel) =>
    Math.max(
      pixel % width ? Math.abs(light - lights[pixel - 1]) : 0,
      pixel >= width ? Math.abs(light - lights[pixel - width]) : 0,
    ),
  )
  const sorted = lights.toSorted()
  // Of 300,000 pixels the 15,000 darkest and brightest are left out, so a few extremes can't pass
  // for folds.
  expect(sorted[Math.floor(sorted.length * 0.95)] - sorted[Math.floor(sorted.length * 0.05)]).toBeGreaterThan(
    30,
  )
  // Spreading so many values into one `Math.max` call could overflow the stack.
  expect(steps.reduce((most, step) => Math.max(most, step), 0)).toBeLessThan(40)
})
