/*
 * Checks the geometry of word art with plain numbers, without a canvas: fitting ratios, snapping,
 * scaling, turning, hit testing and clamping. Most cases start from one box and vary its place or
 * angle.
 */
import { describe, expect, it } from 'vitest'
import {
  centreOf,
  clampDrawCenter,
  dragWordArt,
  hitWordArt,
  ratioToArea,
  rotateWordArt,
  scaleWordArt,
  turn,
} from './wordArtGeometry'

/**
 * Its middle is at 100, 80, which the expected values below build on.
 */
const box = { x: 50, y: 60, width: 100, height: 40, angle: 0, fontSize: 40 }
const RIGHT = Math.PI / 2

it.each([
  ['1:1', 223, 223],
  ['16:9', 223, 125.4375],
  ['9:16', 125.4375, 223],
  ['3:4', 167.25, 223],
])('fits %s into the frame', (ratio, width, height) => {
  expect(ratioToArea(ratio)).toEqual({ width, height })
})

it('snaps a text to the middle lines from less than five pixels away', () => {
  // Across, the middle is 57 + 50 = 107, 4.5 from 111.5, and snaps. Down it is 116.5, exactly 5
  // away, and stays.
  expect(dragWordArt(box, { x: 57, y: 96.5 })).toEqual({
    place: { x: 61.5, y: 96.5 },
    guides: { vertical: true, horizontal: false },
  })
})

describe('scaling by the lower right corner', () => {
  it.each([0, 0.7, -2])('keeps the upper left one in place at an angle of %s', angle => {
    const pressed = { ...box, angle }
    // Moves 30 along the text's own width at each angle, so the factor is always 1 + 30 / 100 =
    // 1.3.
    const to = { x: 30 * Math.cos(angle), y: 30 * Math.sin(angle) }
    const scaled = scaleWordArt(pressed, { x: 0, y: 0 }, to)
    expect(scaled).toMatchObject({ width: 130, height: 52, fontSize: 52 })
    const corner = (text: typeof scaled) => turn(text, centreOf(text), angle)
    expect(corner(scaled).x).toBeCloseTo(corner(pressed).x)
    expect(corner(scaled).y).toBeCloseTo(corner(pressed).y)
  })

  it('stops at half the size', () => {
    // A travel of -240 would give a factor of -1.4; the minimum of 0.5 takes over.
    expect(scaleWordArt(box, { x: 150, y: 100 }, { x: -90, y: 100 })).toMatchObject({
      width: 50,
      fontSize: 20,
    })
  })
})

it('turns with the pointer', () => {
  const [from, to] = [
    { x: 150, y: 80 },
    { x: 100, y: 130 },
  ]
  // The pointer goes from right of the middle to below it, a clockwise quarter turn as y points
  // down.
  expect(rotateWordArt({ ...box, angle: 1 }, from, to)).toBeCloseTo(1 + RIGHT)
})

it.each([
  ['edit', 50, 60],
  ['rotate', 150, 60],
  ['scale', 152, 105],
  ['text', 100, 80],
  [undefined, 49, 101],
  [undefined, 100, 111],
])('finds %s', (target, x, y) => {
  const point = { x, y }
  expect(hitWordArt(box, point, 10)).toBe(target)
  // Box and point turn together, so the same target must be found.
  const turned = turn(point, centreOf(box), RIGHT)
  expect(hitWordArt({ ...box, angle: RIGHT }, turned, 10)).toBe(target)
})

it('draws a text that was left outside where it can be reached', () => {
  // The middle, -450 across, is held at 10 - 0.2 * 100 = -10, and 920 down at 223.
  expect(clampDrawCenter({ ...box, x: -500, y: 900 })).toEqual({ x: -10, y: 223 })
  expect(clampDrawCenter({ ...box, y: 0 }, 80)).toEqual({ x: 100, y: 80 })
})
