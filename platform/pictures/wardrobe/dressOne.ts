import { rise } from '../../sight/plane/rise'
import type { Face, Photo, Point } from '../../sight/Seen'
import { cutSheet, findBounds } from '../guests/cutSheet'
import { fillGaps } from '../heads/fillGaps'
import { measureFace } from '../heads/measureFace'
import { readCheeks } from '../heads/readFace'
import { takeHead } from '../heads/takeHead'
import { dropNeck } from './dropNeck'
import type { Garment } from './Garment'
import { holdUpright } from './holdUpright'
import { joinBody, NECK } from './joinBody'
import { SCALE } from './sewAlone'

/** How much lower a head sits that is twice as large. */
const LOWER = 54

/** How much more of a neck shows below a chin that is lifted high, in lengths from the eyes to the chin. */
const RAISED = 0.36

/** Somebody's own head on a whole new body in new clothes, cut out: nothing of the old ones is left to be seen. */
export async function dressOne(photo: Photo, face: Face, wear: Garment, size = 1.16): Promise<Photo> {
  const upright = await holdUpright(photo, face)
  const length = SCALE * size * evenSize(face)
  const taken = await takeHead(upright, upright.seen.faces[0], length, wear.isHairTied)
  const { neck } = taken
  const head = dropNeck(taken.head, neck, taken.strands)
  const [own] = head.seen.faces
  const { chin } = measureFace(own)
  const lift = RAISED * SCALE * rise(0.48, 0.64, measureRise(own))
  const [left, top] = [NECK[0] - neck, NECK[1] + (size - 1) * LOWER - lift - chin[1]].map(Math.round)
  const cut = async ({ raster, seen }: Photo) => {
    const part = findBounds(seen.figure, seen.width, 2)
    const { file } = await cutSheet(raster, seen.figure, seen.fine, part)
    return { input: file, left: left + part.x, top: top + part.y }
  }
  const [front, ...back] = await Promise.all([head, taken.behind, fillGaps(head)].map(cut))
  const move = ([x, y]: Point): Point => [x + left, y + top]
  const [x, y] = move([own.box.x, own.box.y])
  const moved = { ...own, points: own.points.map(move), box: { ...own.box, x, y } }
  return joinBody({ front, back, skin: readCheeks(photo, face), face: moved }, wear)
}

/** How long a jaw is from ear to ear, in lengths from the eyes to the chin. */
const JAW = 2.53

/** Whoever laughs has a longer face, and whoever bows their head a shorter one: their heads are as large as others. */
function evenSize(face: Face): number {
  const jaw = face.points.slice(0, 17)
  const around = jaw.slice(1).reduce((sum, [x, y], at) => sum + Math.hypot(x - jaw[at][0], y - jaw[at][1]), 0)
  return Math.min(1.08, Math.max(0.9, (JAW * measureFace(face).length) / around))
}

/** Whoever lifts their face shows the nose from below: how long that is beside its bridge. */
function measureRise({ points }: Face): number {
  const [bridge, tip, base] = [27, 30, 33].map(index => points[index])
  return Math.hypot(tip[0] - base[0], tip[1] - base[1]) / Math.hypot(bridge[0] - tip[0], bridge[1] - tip[1])
}
