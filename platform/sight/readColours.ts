import type { Raster } from '../pictures/kit/Raster'
import { measureSpot } from './judgeFineness'
import type { Face, Point } from './Seen'

type Area = { x: number; y: number; across: number; down: number }

/** Skin, hair and clothes of somebody, as the photo shows them. */
export function readColours(
  { data, width, height }: Raster,
  figure: Float32Array,
  points: Point[],
): Pick<Face, 'skin' | 'hair' | 'clothes'> {
  const face = measureSpot(points.slice(0, 17))
  const chin = points[8][1]
  const brow = Math.min(...points.slice(17, 27).map(([, y]) => y))
  const tall = chin - brow
  const read = ({ x, y, across, down }: Area) => {
    const found: number[][] = []
    for (let row = Math.max(0, Math.round(y - down)); row < Math.min(height, y + down); row += 2) {
      for (
        let column = Math.max(0, Math.round(x - across));
        column < Math.min(width, x + across);
        column += 2
      ) {
        const pixel = row * width + column
        if (figure[pixel] > 0.8) found.push([data[pixel * 3], data[pixel * 3 + 1], data[pixel * 3 + 2]])
      }
    }
    return found
  }
  const cheeks = [1, 15].flatMap((jaw, side) => {
    const corner = points[side ? 35 : 31]
    const x = (points[jaw][0] + corner[0]) / 2
    return read({ x, y: corner[1] - tall * 0.05, across: face.across * 0.18, down: tall * 0.1 })
  })
  const skin = middle(cheeks) ?? middle(read({ ...face, across: face.across * 0.6, down: face.down * 0.6 }))
  const crown = read({ x: face.x, y: brow - tall * 0.62, across: face.across * 0.8, down: tall * 0.16 })
  const chest = read({ x: face.x, y: chin + tall * 0.95, across: face.across * 1.3, down: tall * 0.3 })
  const plain = skin ?? '#a87f66'
  return { skin: plain, hair: middle(crown) ?? '#3a2c25', clothes: middle(chest) ?? plain }
}

/** The colour in the middle when they are sorted by light. */
function middle(colours: number[][]): string | undefined {
  const light = ([red, green, blue]: number[]) => red * 0.3 + green * 0.59 + blue * 0.11
  const sorted = colours.toSorted((a, b) => light(a) - light(b))
  const near = sorted.slice(Math.floor(sorted.length * 0.4), Math.ceil(sorted.length * 0.6))
  if (!near.length) return undefined
  const mean = [0, 1, 2].map(channel => near.reduce((sum, colour) => sum + colour[channel], 0) / near.length)
  return `#${mean.map(value => Math.round(value).toString(16).padStart(2, '0')).join('')}`
}
