import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { findHair } from '../heads/findHair'
import { findLocks } from '../heads/findLocks'
import { measureFace, middleOfHead } from '../heads/measureFace'
import { ADDED_CLOTH } from './addedCloth'

/** How much of a chest is wanted below the chin, in lengths from the eyes to the chin. */
const WANTED = 3.9
/** How far locks that reach the lower edge hang on, in the same lengths. */
const LOCK = 0.95
/** So many pixels are looked at as one. */
const STEP = 4
const SPREAD = 0.25
const SHOULDERS = 1.6

/** Where a photo ends soon below the chin, the chest goes on: under new clothes nobody sees what was added. */
export function addChest(photo: Photo): Photo {
  const { raster, seen } = photo
  const { width, height } = raster
  const { chin, length } = measureFace(seen.faces[0])
  const rows = Math.round(chin[1] + WANTED * length) - height
  const last = seen.figure.subarray((height - 1) * width)
  const places = Array.from(last.keys()).filter(x => last[x] > 0.5)
  if (rows < 8 || seen.faces.length > 1 || !places.length) return photo
  const data = new Uint8Array(width * (height + rows) * 3)
  data.set(raster.data)
  const [figure, fine] = [seen.figure, seen.fine].map(plane => {
    const longer = new Float32Array(width * (height + rows))
    longer.set(plane)
    return longer
  })
  const middle = middleOfHead(seen.faces[0])
  const [left, right] = [places[0], places[places.length - 1]]
  for (let row = 0; row < rows; row++) {
    const wider = row * SPREAD
    // A shoulder that the photo doesn't show begins here.
    const half = SHOULDERS * length * Math.sqrt(rise(0, length, row))
    const [from, to] = [Math.min(left - wider, middle - half), Math.max(right + wider, middle + half)]
    for (let x = 0; x < width; x++) {
      const pixel = (height + row) * width + x
      data.set(ADDED_CLOTH, pixel * 3)
      if (x < from || x > to) continue
      figure[pixel] = 1
      fine[pixel] = 0.25
    }
  }
  const size = { width, height: height + rows }
  const longer = { raster: { ...size, data }, seen: { ...seen, ...size, figure, fine } }
  hangLocks(longer, height, length)
  return longer
}

/** Hair that the photo cut off at `edge` hangs down over what was added. Every lock ends in a tip of its own. */
function hangLocks({ raster, seen }: Photo, edge: number, length: number) {
  const { data, width } = raster
  const [face] = seen.faces
  const locks = findLocks({ raster, seen }, face, findHair({ raster, seen }, face), STEP)
  const columns = Math.ceil(width / STEP)
  // Close to the edge, what was added makes locks doubtful.
  const isLock = (x: number, y: number) =>
    x < width && locks[Math.floor(Math.min(y, edge - 4 * STEP) / STEP) * columns + Math.floor(x / STEP)] > 0.5
  const level = Math.round(edge - length * 0.12)
  const isHair = (x: number) => isLock(x, level)
  for (let start = 0; start < width; start++) {
    if (!isHair(start)) continue
    let end = start
    while (isHair(end)) end++
    const wide = end - start
    const most = Math.min(edge, LOCK * length * Math.min(1, 0.35 + wide / length))
    for (let x = start; x < end; x++) {
      const aside = Math.abs(((x - start + 0.5) / wide) * 2 - 1)
      const strand = 0.74 + 0.16 * Math.sin((x / length) * 23) + 0.1 * Math.sin((x / length) * 71)
      const rows = Math.min(raster.height - edge, most * (1 - aside ** 1.7) ** 0.7 * strand)
      for (let row = 0; row < rows; row++) {
        const above = edge - 1 - row
        // Between the strands one may see the wall.
        if (!isLock(x, above)) continue
        const from = (above * width + x) * 3
        data.copyWithin(((edge + row) * width + x) * 3, from, from + 3)
      }
    }
    start = end
  }
}
