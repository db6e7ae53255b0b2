import { type ChosenThing, chooseThing } from './chooseThing'
import { findThing } from './findThing'
import { findThings } from './findThings'
import { openNet } from './openNet'
import { fillHoles, keepMain } from './pieces'
import { resizePlane } from './plane/resizePlane'
import type { Photo } from './Seen'

/** A photo with the outline of what it is about, and what that is if the net for things knows it. */
export type Main = Photo & { thing?: ChosenThing; isOpen?: boolean }

const LEAST_SHARE = 0.04
const LONG_SIDE = 256

/**
 * The one animal or thing that a photo is about, where it shows no face. The net for people sees whoever turns away, but
 * may lose a part or take a stranger along.
 */
export async function findMain({ raster, seen }: Photo): Promise<Main> {
  if (seen.faces.length) return { raster, seen }
  const thing = chooseThing(await findThings(raster, openNet('things').weights), raster)
  const share = seen.figure.reduce((sum, value) => sum + (value > 0.5 ? 1 : 0), 0) / seen.figure.length
  if (share < LEAST_SHARE || (thing && !thing.isPerson)) {
    const found = await findThing(raster, thing)
    if (found) {
      const { figure, isOpen } = found
      return { raster, seen: { ...seen, figure, fine: figure.map(value => value * 0.25) }, thing, isOpen }
    }
    if (share < LEAST_SHARE) return { raster, seen }
  }
  const scale = LONG_SIDE / Math.max(seen.width, seen.height)
  const size = { width: Math.round(seen.width * scale), height: Math.round(seen.height * scale) }
  const small = resizePlane(seen.figure, seen, size)
  const main = keepMain(small, size.width)
  if (!main) return { raster, seen }
  const [kept, whole] = [main, fillHoles(main, size.width)].map(plane => resizePlane(plane, size, seen))
  // Along the edge the fine mask stays; holes are filled, and what hangs on nothing goes.
  const figure = seen.figure.map((value, pixel) => {
    if (whole[pixel] > 0.98 && kept[pixel] < 0.5) return 1
    return whole[pixel] < 0.02 ? 0 : value
  })
  return { raster, seen: { ...seen, figure } }
}
