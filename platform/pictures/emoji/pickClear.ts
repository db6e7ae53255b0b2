import type { Face, Photo } from '../../sight/Seen'

/** Into how many steps across and down a face is divided to see how sharp it is. */
const STEPS = 48
/** Less sharp than this share of the sharpest, and somebody only stood in the background. */
const LEAST = 0.375

/** Those whose faces are in focus. */
export function pickClear(photo: Photo): Face[] {
  const sharpness = photo.seen.faces.map(face => readSharpness(photo, face))
  const least = Math.max(...sharpness) * LEAST
  return photo.seen.faces.filter((_, index) => sharpness[index] >= least)
}

/** How much light changes from one step across a face to the next, beside how light it is. */
function readSharpness({ raster: { data, width, height } }: Photo, { box }: Face): number {
  const read = (column: number, row: number) => {
    const x = Math.min(width - 1, Math.max(0, Math.round(box.x + (column / STEPS) * box.width)))
    const y = Math.min(height - 1, Math.max(0, Math.round(box.y + (row / STEPS) * box.height)))
    return data[(y * width + x) * 3 + 1]
  }
  let [change, sum] = [0, 0]
  for (let row = 1; row < STEPS; row++)
    for (let column = 1; column < STEPS; column++) {
      const here = read(column, row)
      change += Math.abs(2 * here - read(column - 1, row) - read(column + 1, row))
      change += Math.abs(2 * here - read(column, row - 1) - read(column, row + 1))
      sum += here
    }
  return (change / (sum + 1)) * 10
}
