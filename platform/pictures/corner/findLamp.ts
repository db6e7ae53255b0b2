import type { Raster } from '../kit/Raster'

/** How thin a pole is and how much of the photo it is long, both in parts of the height. */
const [THIN, LONG] = [1 / 90, 0.5]
/** How much lighter it is than both sides of it, and how much these may differ. */
const [LIGHTER, ALIKE] = [9, 40]
/** What one unclear row takes away. */
const GAP = 3

/** The upper end of the pole of a floor lamp that a room has already. */
export function findLamp({ data, width, height }: Raster): { x: number; y: number } | undefined {
  const aside = Math.max(4, Math.round(height * THIN))
  const lightAt = (pixel: number) => data[pixel * 3] + data[pixel * 3 + 1] * 2 + data[pixel * 3 + 2]
  let found: { x: number; y: number } | undefined
  let longest = height * LONG
  for (let x = aside + 1; x < width - aside - 1; x++) {
    let [length, start] = [0, 0]
    for (let y = 0; y < height; y++) {
      const pixel = y * width + x
      const here = Math.max(lightAt(pixel - 1), lightAt(pixel), lightAt(pixel + 1)) / 4
      const [left, right] = [lightAt(pixel - aside) / 4, lightAt(pixel + aside) / 4]
      if (here > Math.max(left, right) + LIGHTER && Math.abs(left - right) < ALIKE) {
        if (!length) start = y
        length++
      } else length = Math.max(0, length - GAP)
      if (length > longest) {
        longest = length
        found = { x, y: start }
      }
    }
  }
  return found
}
