import type { Raster } from '../pictures/kit/Raster'
import { middleOf } from './middleOf'
import type { Point } from './Seen'
import { takeSquare } from './takeSquare'

const SIZE = 48

/** Whether a dark rim runs over the bridge of the nose and below both eyes. Thin frames may be missed. */
export function hasGlasses(photo: Raster, points: Point[]): boolean {
  const [leftX, leftY] = middleOf(points.slice(36, 42))
  const [rightX, rightY] = middleOf(points.slice(42, 48))
  const eyes = {
    x: (leftX + rightX) / 2,
    y: (leftY + rightY) / 2,
    side: 2 * Math.hypot(rightX - leftX, rightY - leftY),
    angle: Math.atan2(rightY - leftY, rightX - leftX),
  }
  const square = takeSquare(photo, eyes, SIZE)
  const lightAt = (x: number, y: number) => {
    const at = (y * SIZE + x) * 3
    return square[at] * 0.3 + square[at + 1] * 0.59 + square[at + 2] * 0.11
  }
  /** How much darker than above and below it the darkest row of a narrow strip is. */
  const findRim = (x: number, half: number, top: number, bottom: number) => {
    const rows = Array.from({ length: bottom - top }, (_, row) => {
      let sum = 0
      for (let column = x - half; column <= x + half; column++) sum += lightAt(column, top + row)
      return sum / (2 * half + 1)
    })
    const depths = rows.map(
      (light, row) => Math.min(Math.max(...rows.slice(0, row + 1)), Math.max(...rows.slice(row))) - light,
    )
    return Math.max(...depths) / Math.max(0.05, Math.max(...rows))
  }
  const bridge = findRim(24, 1, 16, 34)
  const below = Math.min(findRim(12, 2, 27, 40), findRim(36, 2, 27, 40))
  return (bridge > 0.4 && below > 0.06) || bridge > DARK_GLASSES
}

/** Sunglasses leave no skin below the eyes to compare with. */
const DARK_GLASSES = 0.62
