import { rise } from '../../sight/plane/rise'
import { recallHead } from '../../sight/recallHead'
import type { Box, Photo, Point, Seen } from '../../sight/Seen'
import { isClose } from '../../sight/things/isClose'
import { findTongue } from './findTongue'

/** Eyes and noses must stay finer than fur. */
const FINE = 0.7
const LEAST_SHARE = 0.025

/** Says of an animal that is in the photo as a whole where its head is. */
export async function noteHead(photo: Photo, isAnimal = false): Promise<Photo> {
  const { raster, seen } = photo
  const { width, figure, faces } = seen
  const isSmall = figure.filter(value => value > 0.5).length < figure.length * LEAST_SHARE
  if (seen.head || seen.focus || seen.isFramed || faces.length || isSmall) return photo
  if (isClose(seen)) return { raster, seen: { ...seen, fine: figure.map(value => value * FINE) } }
  const head = await recallHead(raster, seen, isAnimal)
  if (!head) return photo
  const [x, y, reach] = [head.x + head.width / 2, head.y + head.height / 2, head.width / 2]
  const fine = figure.map((value, pixel) => {
    const far = Math.hypot((pixel % width) - x, Math.floor(pixel / width) - y) / reach
    return value * Math.max(seen.fine[pixel], FINE * rise(1.3, 0.8, far))
  })
  return { raster, seen: { ...seen, fine, head } }
}

/** How far below the middle of a head one looks for a chest, and how far a long neck is shown, in halves of its width. */
const [THROAT, LONG_NECK] = [0.95, 2.4]
/** From the top of such a head to where clothes begin, in parts of its width. */
const NECK = 1.18

/** Of an animal that is in the photo as a whole, only the head with a piece of the neck. */
export async function keepHead(photo: Photo, isAnimal = false): Promise<Photo> {
  const { raster, seen } = await noteHead(photo, isAnimal)
  const { width, figure, head } = seen
  if (!head) return { raster, seen }
  const [x0, y0, reach] = [head.x + head.width / 2, head.y + head.height / 2, head.width / 2]
  const body = findMiddle(figure, width)
  const away = Math.hypot(body[0] - x0, body[1] - y0) + 1
  const tongue = findTongue(raster, seen, head)
  // An open mouth makes a head longer.
  const longer = tongue ? Math.max(1, (tongue - y0) / reach) : 1
  // Under the heads of horses is nothing but air: their necks belong to them.
  const hangs = figure[Math.round(y0 + reach * THROAT) * width + Math.round(x0)] < 0.5
  const low = hangs ? LONG_NECK : 1.6
  const kept = new Float32Array(figure.length)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    if (!figure[pixel]) continue
    const [x, level] = [((pixel % width) - x0) / reach, (Math.floor(pixel / width) - y0) / reach]
    const y = level > 0 ? level / longer : level
    const far = Math.hypot(x, y)
    // Ears and beaks stand out on the side where no body is.
    const towards = (x * (body[0] - x0) + y * (body[1] - y0)) / (away * (far + 0.01))
    // Further down are legs.
    const least = hangs ? 1.16 + (LONG_NECK - 1.16) * rise(-0.3, 0.6, y / (far + 0.01)) : 1.16
    const most = Math.min(y > far * 0.7 ? low : 9, least + 1.6 * rise(0.5, -0.5, towards))
    kept[pixel] = figure[pixel] * rise(most, most - 0.12, far)
  }
  const tall = Math.max(
    reachSnout(seen, kept, head, body[0] < x0 ? 1 : -1),
    tongue ? tongue - head.y : 0,
    hangs ? head.width * NECK : 0,
  )
  return { raster, seen: { ...seen, figure: kept, head: { ...head, height: tall } } }
}

/** Heads that hang down end in a snout or a bill, lower than their round: on the side where no body is. */
function reachSnout({ width, figure }: Seen, kept: Float32Array, head: Box, side: 1 | -1): number {
  const [middle, level] = [head.x + head.width / 2, Math.round(head.y + head.height / 2)]
  let lowest = head.y + head.height
  for (let aside = 0.1; aside < 0.5; aside += 0.05) {
    const x = Math.round(middle + side * aside * head.width)
    let y = level
    while (figure[y * width + x] > 0.5) y++
    // Where it goes on, that is a chest or a leg.
    const isEnd = y < level + head.width && kept[(y - 3) * width + x] > 0.5
    if (isEnd) lowest = Math.max(lowest, y)
  }
  return lowest - head.y
}

function findMiddle(figure: Float32Array, width: number): Point {
  let [x, y, count] = [0, 0, 0]
  for (let pixel = 0; pixel < figure.length; pixel += 7) {
    if (figure[pixel] < 0.5) continue
    x += pixel % width
    y += Math.floor(pixel / width)
    count++
  }
  return [x / count, y / count]
}
