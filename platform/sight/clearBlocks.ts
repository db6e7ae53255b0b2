import type { Raster } from '../pictures/kit/Raster'

/** The sides of the squares that a JPEG is stored in, and the steepest step between two that is no edge. */
const [SIDE, MOST] = [8, 13]

/** Joins the squares of a JPEG, whose seams would grow with the picture. */
export function clearBlocks(picture: Raster): Raster {
  const { width, height } = picture
  const data = Uint8Array.from(picture.data)
  /** Evens the step between a pixel and the one before it. */
  const even = (at: number, step: number) => {
    const [far, near, next, beyond] = [at - 2 * step, at - step, at, at + step]
    const rise = data[next] - data[near]
    const slope = Math.abs(data[near] - data[far]) + Math.abs(data[beyond] - data[next])
    // In hair and cloth a step is nothing special.
    if (Math.abs(rise) > MOST || slope > Math.abs(rise) * 1.5) return
    for (const [place, share] of [
      [far, 0.14],
      [near, 0.36],
      [next, -0.36],
      [beyond, -0.14],
    ])
      data[place] = Math.min(255, Math.max(0, Math.round(data[place] + rise * share)))
  }
  for (let y = 0; y < height; y++)
    for (let x = SIDE; x < width - 1; x += SIDE)
      for (let channel = 0; channel < 3; channel++) even((y * width + x) * 3 + channel, 3)
  for (let y = SIDE; y < height - 1; y += SIDE)
    for (let at = y * width * 3; at < (y + 1) * width * 3; at++) even(at, width * 3)
  return { data, width, height }
}
