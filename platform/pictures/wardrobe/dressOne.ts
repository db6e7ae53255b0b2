import { rise } from '../../sight/plane/rise'
import type { Face, Photo, Point } from '../../sight/Seen'
import { cutSheet, findBounds } from '../guests/cutSheet'
import { fillGaps } from '../heads/fillGaps'
import { measureFace } from '../heads/measureFace'
import { readCheeks } from '../heads/readFace'
import { takeHead } from '../heads/takeHead'
import type { Garment } from './Garment'
import { joinBody, NECK } from './joinBody'
import { SCALE } from './sewAlone'

/** How much lower a head sits that is twice as large. */
const LOWER = 54

/** How much more of a neck shows below a chin that is lifted high, in lengths from the eyes to the chin. */
const RAISED = 0.36

/** Somebody's own head on a whole new body in new clothes, cut out: nothing of the old ones is left to be seen. */
export async function dressOne(photo: Photo, face: Face, wear: Garment, size = 1.13): Promise<Photo> {
  const { head, takeThroat, neck } = await takeHead(photo, face, SCALE * size, wear.isHairTied)
  const throat = takeThroat()
  const [own] = head.seen.faces
  const { chin } = measureFace(own)
  const lift = RAISED * SCALE * rise(0.48, 0.64, measureRise(own))
  const [left, top] = [NECK[0] - neck, NECK[1] + (size - 1) * LOWER - lift - chin[1]].map(Math.round)
  const cut = async ({ raster, seen }: Photo) => {
    const part = findBounds(seen.figure, seen.width, 2)
    const { file } = await cutSheet(raster, seen.figure, seen.fine, part)
    return { input: file, left: left + part.x, top: top + part.y }
  }
  const [front, back, skin] = await Promise.all([cut(head), cut(fillGaps(head)), cut(throat)])
  const move = ([x, y]: Point): Point => [x + left, y + top]
  const [x, y] = move([own.box.x, own.box.y])
  const moved = { ...own, points: own.points.map(move), box: { ...own.box, x, y } }
  return joinBody(
    { front, back, throat: skin, skin: readThroat(throat) ?? readCheeks(photo, face), face: moved },
    wear,
  )
}

/** Whoever lifts their face shows the nose from below: how long that is beside its bridge. */
function measureRise({ points }: Face): number {
  const [bridge, tip, base] = [27, 30, 33].map(index => points[index])
  return Math.hypot(tip[0] - base[0], tip[1] - base[1]) / Math.hypot(bridge[0] - tip[0], bridge[1] - tip[1])
}

/** So much of a neck must be seen to tell its colour, in pixels. */
const LEAST = 900

/** The colour in which a neck goes on below a new collar. */
function readThroat({ raster: { data }, seen: { figure } }: Photo): number[] | undefined {
  const sums = [0, 0, 0]
  let all = 0
  for (const [pixel, share] of figure.entries()) {
    if (share < 0.3) continue
    all += share
    for (let channel = 0; channel < 3; channel++) sums[channel] += data[pixel * 3 + channel] * share
  }
  return all > LEAST ? sums.map(sum => sum / all) : undefined
}
