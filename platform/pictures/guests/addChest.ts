import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { channelsOf } from '../kit/colours'
import { findHair } from './findHair'
import { measureFace, middleOfHead } from './measureFace'

/** No hair and no skin has this colour. */
const CLOTH = '#3f9a6a'
/** How much of a chest is wanted below the chin, in lengths from the eyes to the chin. */
const WANTED = 2.7
/** Locks that reach the lower edge would end there. */
const MOST_HAIR = 0.08
const SPREAD = 0.25
const SHOULDERS = 1.6

/** Where a photo ends soon below the chin, the chest goes on: under new clothes nobody sees what was added. */
export function addChest(photo: Photo): Photo {
  const { raster, seen } = photo
  const { width, height } = raster
  const { eyes, chin } = measureFace(seen.faces[0])
  const length = Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1])
  const rows = Math.round(chin[1] + WANTED * length) - height
  const last = seen.figure.subarray((height - 1) * width)
  const places = Array.from(last.keys()).filter(x => last[x] > 0.5)
  if (rows < 8 || seen.faces.length > 1 || !places.length) return photo
  const hair = findHair(photo, seen.faces[0])
  const locks = places.filter(x => hair.at(...hair.place(x, height - length * 0.3)) > 0.4)
  if (locks.length > places.length * MOST_HAIR) return photo
  const data = new Uint8Array(width * (height + rows) * 3)
  data.set(raster.data)
  const [figure, fine] = [seen.figure, seen.fine].map(plane => {
    const longer = new Float32Array(width * (height + rows))
    longer.set(plane)
    return longer
  })
  const cloth = channelsOf(CLOTH)
  const middle = middleOfHead(seen.faces[0])
  const [left, right] = [places[0], places[places.length - 1]]
  for (let row = 0; row < rows; row++) {
    const wider = row * SPREAD
    // A shoulder that the photo doesn't show begins here.
    const half = SHOULDERS * length * Math.sqrt(rise(0, length, row))
    const [from, to] = [Math.min(left - wider, middle - half), Math.max(right + wider, middle + half)]
    for (let x = 0; x < width; x++) {
      const pixel = (height + row) * width + x
      data.set(cloth, pixel * 3)
      if (x < from || x > to) continue
      figure[pixel] = 1
      fine[pixel] = 0.25
    }
  }
  const size = { width, height: height + rows }
  return { raster: { ...size, data }, seen: { ...seen, ...size, figure, fine } }
}
