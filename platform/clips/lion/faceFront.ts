import type { Raster } from '../../pictures/kit/Raster'

/** Whoever looks aside gets the half of the face that one sees well on both sides of the middle; `near` is where that is. */
export function faceFront({ data, width, height }: Raster, near: -1 | 1): Raster {
  const result = new Uint8Array(data.length)
  for (let pixel = 0; pixel < width * height; pixel++) {
    const x = pixel % width
    const isNear = x * 2 > width === near > 0
    const from = isNear ? pixel : pixel - x + width - 1 - x
    for (let channel = 0; channel < 3; channel++) result[pixel * 3 + channel] = data[from * 3 + channel]
  }
  return { data: result, width, height }
}
