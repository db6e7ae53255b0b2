import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

/** How steep light is at most at the outline of what is out of focus, and at least at that of somebody, 0 to 255. */
const [SOFT, SHARP] = [7, 14]
/** How far below a chin one begins to look, and where a photo may end at the earliest, in lengths from there to the eyes. */
const [FROM, LEAST, STEP] = [0.3, 1, 0.08]
/** How far an outline may lie from the edge of a figure, in pixels. */
const NEAR = 14

/** Where a laptop or leaves lie before somebody, a photo ends above them. */
export function leaveFoot(photo: Photo): Photo {
  const { raster, seen } = photo
  const { width } = seen
  const end = findLeaves(photo) ?? findBlurred(photo)
  if (!end) return photo
  return {
    ...photo,
    raster: { ...raster, height: end, data: raster.data.subarray(0, end * width * 3) },
    seen: {
      ...seen,
      height: end,
      figure: seen.figure.subarray(0, end * width),
      fine: seen.fine.subarray(0, end * width),
    },
  }
}

/** How much yellower than a face leaves are, in degrees, up to which green, and how colourful. */
const LEAF = { yellower: 9, greenest: 100, colour: 0.24 }
/** How much of a field has these colours, of somebody's chest behind leaves, and of the row where these begin. */
const [FIELD, BEFORE, FIRST] = [0.55, 0.3, 0.07]
/** Where a photo may end at the earliest so that leaves are gone, below the chin. */
const CHEST = 0.45

/** The row from which on the field behind somebody also grows before them. */
function findLeaves({ raster, seen }: Photo): number | undefined {
  const { width, height, figure, faces } = seen
  const { chin, length } = measureFace(faces[0])
  const [x, y] = faces[0].points[30].map(Math.round)
  const skin = readHue(raster.data, (y * width + x) * 3).hue
  const shareOf = (row: number, isIn: (cover: number) => boolean) => {
    let [leaves, all] = [0, 0]
    for (let pixel = row * width; pixel < (row + 1) * width; pixel += 3) {
      if (!isIn(figure[pixel])) continue
      const { hue, colour } = readHue(raster.data, pixel * 3)
      all++
      if (hue > skin + LEAF.yellower && hue < LEAF.greenest && colour > LEAF.colour) leaves++
    }
    return [leaves, all]
  }
  const from = Math.round(chin[1] + CHEST * length)
  const rows = Array.from({ length: Math.max(0, Math.ceil((height - from) / 6)) }, (_, row) => from + row * 6)
  const isField = (least: number, isIn: (cover: number) => boolean) => {
    const shares = rows.map(row => shareOf(row, isIn))
    const [leaves, all] = [0, 1].map(part => shares.reduce((sum, share) => sum + share[part], 0))
    return leaves > all * least
  }
  const isSomebody = (cover: number) => cover > 0.5
  if (!isField(FIELD, cover => cover < 0.1) || !isField(BEFORE, isSomebody)) return undefined
  return rows.find(row => {
    const [leaves, all] = shareOf(row, isSomebody)
    return leaves > all * FIRST
  })
}

/** Below this light there are no colours. */
const DARK = 40

/** In degrees from red over yellow to green, and how strong the colour is. */
function readHue(data: Uint8Array, at: number): { hue: number; colour: number } {
  const [red, green, blue] = data.subarray(at, at + 3)
  const [most, least] = [Math.max(red, green, blue), Math.min(red, green, blue)]
  if (most < DARK || most === least || most === blue) return { hue: 0, colour: 0 }
  const hue =
    most === red ? ((green - blue) / (most - least)) * 60 : 120 + ((blue - red) / (most - least)) * 60
  return { hue, colour: (most - least) / most }
}

/** The row from which on there are only blurred outlines. */
function findBlurred({ raster, seen }: Photo): number | undefined {
  const { width, height, figure, faces } = seen
  const { chin, length } = measureFace(faces[0])
  const rows: number[] = []
  for (let y = chin[1] + FROM * length; y < height - 4; y += STEP * length) rows.push(Math.round(y))
  const ends = [false, true].map(isRight => {
    const steps = rows.map(row => {
      const line = figure.subarray(row * width, (row + 1) * width)
      const edge = isRight ? line.findLastIndex(value => value > 0.5) : line.findIndex(value => value > 0.5)
      // Where the photo ends before somebody does, there is no outline.
      return edge < NEAR || edge > width - NEAR ? SHARP : measureStep(raster, edge, row)
    })
    const foot = steps.findLastIndex(step => step > SOFT) + 1
    const above = steps.slice(0, foot).toSorted((a, b) => a - b)
    return foot < rows.length && above[foot >> 1] >= SHARP ? rows[foot] : height
  })
  const end = Math.min(...ends)
  return end === height || end < chin[1] + LEAST * length ? undefined : end
}

/** How much light changes within a pixel, where it does so most. */
function measureStep({ data, width, height }: Photo['raster'], x: number, y: number): number {
  const lightAt = (column: number, row: number) => {
    const [inX, inY] = [Math.min(width - 1, Math.max(0, column)), Math.min(height - 1, Math.max(0, row))]
    const at = (inY * width + inX) * 3
    return (data[at] + data[at + 1] * 2 + data[at + 2]) / 4
  }
  let most = 0
  for (let away = -NEAR; away <= NEAR; away++) {
    const across = Math.abs(lightAt(x + away + 2, y) - lightAt(x + away - 2, y))
    const down = Math.abs(lightAt(x, y + away + 2) - lightAt(x, y + away - 2))
    most = Math.max(most, across / 4, down / 4)
  }
  return most
}
