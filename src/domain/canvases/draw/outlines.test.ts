/*
 * Checks outlines by the calls they make on a pen, so no canvas is needed. The draw helper hands
 * the outline a pen that writes down each call with its values, and the tests compare that record
 * with the corners, curves and angles expected in a box of 100 by 100. Where a whole list is
 * compared, the order of the calls counts as much as their values.
 */
import { expect, it } from 'vitest'
import { OUTLINES, type Pen } from './outlines'

/** Each step of the pen with what it was told, rounded to hundredths. */
function draw(name: string, attrs = {}, width = 100, height = 100) {
  const steps: [string, ...unknown[]][] = []
  // Any method an outline asks for exists here and is recorded under its own name.
  const pen = new Proxy({} as Pen, {
    get:
      (_, step: string) =>
      (...values: unknown[]) =>
        steps.push([step, ...values.map(value => (typeof value === 'number' ? round(value) : value))]),
  })
  OUTLINES[name]?.(pen, width, height, attrs)
  return steps
}
/**
 * Adding 0 turns -0 into 0, since toEqual tells the two apart.
 */
const round = (value: number) => Math.round(value * 100) / 100 + 0
const degrees = (value: number) => round((value / 180) * Math.PI)

it.each([
  ['VPolygon', {}, [['moveTo', 93.3, 75], ['lineTo', 6.7, 75], ['lineTo', 50, 0], ['closePath']]],
  [
    'VEllipse',
    { sweep: 0 },
    [
      ['moveTo', 50, 50],
      ['lineTo', 100, 50],
    ],
  ],
  ['VEllipse', { sweep: 0.999995 }, [['ellipse', 50, 50, 50, 50, 0, 0, degrees(360), false], ['closePath']]],
  [
    'VEllipse',
    { sweep: -0.5 },
    [
      ['moveTo', 50, 50],
      ['lineTo', 100, 50],
      ['ellipse', 50, 50, 50, 50, 0, 0, degrees(-180), true],
      ['closePath'],
    ],
  ],
  [
    'VEllipseMsg',
    {},
    [['ellipse', 50, 50, 50, 50, 0, degrees(63), degrees(405)], ['lineTo', 94.08, 110.68], ['closePath']],
  ],
])('%s %j fills its box', (name, attrs, steps) => {
  expect(draw(name, attrs)).toEqual(steps)
})

it('a star has three points at least, and a waist within it', () => {
  // A count of 2 is raised to 3, which makes six corners: one moveTo, five lineTo and closePath.
  expect(draw('VStar', { count: 2 })).toHaveLength(7)
  // Wider than its points it would be no star: its waist ends on the same ellipse.
  expect(draw('VStar', { count: 3, ratio: 1.5 })).toContainEqual(['lineTo', 93.3, 75])
})

it('corners are rounded as far as their edges reach', () => {
  const square = draw('VPolygon', { count: 4, cornerRadius: 1000 })
  // The curves of neighbours meet in the middle of their edge.
  expect(square[0]).toEqual(['moveTo', 75, 25])
  expect(square[1]).toEqual([
    'bezierCurveTo',
    expect.anything(),
    expect.anything(),
    expect.anything(),
    expect.anything(),
    75,
    75,
  ])
  // The straight piece between two curves has shrunk to nothing, but it is still drawn.
  expect(square[2]).toEqual(['lineTo', 75, 75])
})

it('a bubble has round corners or a broader tail', () => {
  const round = draw('VRectMsg', { cornerRadius: 40 })
  // The wanted radius of 40 is cut to a quarter of the width.
  expect(round[1]).toEqual(['arcTo', 100, 0, 100, 100, 25])
  expect(round).toContainEqual(['lineTo', 80, 125])
  expect(round).toContainEqual(['arcTo', 35, 100, 0, 100, 2])
  expect(draw('VRectMsg', { cornerRadius: 0 })).toContainEqual(['lineTo', 25, 100])
})
