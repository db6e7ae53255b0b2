import type { Photo } from '../../sight/Seen'

/** Fur darker than this has no eyes in a picture, and how much lighter it becomes at the most. */
const [DARK, MOST] = [72, 0.62]

/** Black animals are taken too dark: one sees their eyes if all of the photo is a little lighter. */
export function lightenFur(photo: Photo): Photo {
  const { data } = photo.raster
  const lights: number[] = []
  for (let pixel = 0; pixel < photo.seen.figure.length; pixel += 13)
    if (photo.seen.figure[pixel] > 0.9) lights.push(data[pixel * 3 + 1])
  const usual = lights.toSorted((a, b) => a - b)[lights.length >> 1] ?? DARK
  if (usual >= DARK || photo.seen.faces.length) return photo
  const power = Math.max(MOST, Math.log(DARK / 255) / Math.log(Math.max(1, usual) / 255))
  const lit = Uint8Array.from({ length: 256 }, (_, value) => 255 * (value / 255) ** power)
  return { ...photo, raster: { ...photo.raster, data: data.map(value => lit[value]) } }
}
