import { matteEdges } from '../../sight/matteEdges'
import type { Photo } from '../../sight/Seen'
import { keepOne } from '../guests/partPeople'
import { poseHead } from '../hats/poseHead'
import type { Sheet } from '../kit/Pen'
import type { Light } from '../surfaces/lightSurfaces'
import { seeFromAbove } from '../surfaces/Pose'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import type { Surface } from '../surfaces/Surface'
import { cutSticker, type Held, holdNext, type Layer } from './cutSticker'
import { feelFace } from './feelFace'
import { frameFace, frameThing, toHood, type Window } from './fitFace'
import type { Hood } from './Hood'
import { holdBefore, layIcons } from './layIcons'
import { lookOut } from './lookOut'
import { placeWords } from './makeStickers'
import type { Mood } from './moods'
import { wearOnFace } from './wearMood'

/** How many units of a hood fit across a picture. */
const UNITS = 350
const LIGHT: Light = { from: [-0.42, 0.62, 0.66], strength: 1.04, tint: [1, 0.99, 0.97] }
/** A small hat, and how much smaller it is than one for a head. */
const [SMALL, SHRUNK] = [{ wide: 58, deep: 58 }, 0.5]
/** How far around its hole a hood is built, in its own units, and where small things and words stand. */
const REACH = 270
const ICONS = [
  { x: 134, y: -2, size: 84 },
  { x: -132, y: 14, size: 62 },
  { x: -142, y: -46, size: 42 },
]
/** How large a cup before a mouth is. */
const CUP = 92
const WORDS = { down: 134 / UNITS, size: 0.86 }

/** Whoever looks out of a hood, and how much of them one sees there. */
type Peeking = { cut: Photo; window: Window }
type Wishes = { side: number; isWritten: boolean }

/** Somebody looks out of the same hood in each mood. */
export function wearHoods(given: Photo, hood: Hood, moods: Mood[], wishes: Wishes): Promise<Sheet[]> {
  const cut = matteEdges(keepOne(given))
  const [face] = cut.seen.faces
  const peeking = { cut, window: face ? frameFace(cut, face) : frameThing(cut) }
  return Promise.all(
    moods.map((mood, index) => wearHood(peeking, hood, mood, { ...wishes, held: holdNext(index) })),
  )
}

async function wearHood(
  { cut, window: usual }: Peeking,
  hood: Hood,
  mood: Mood,
  { side, isWritten, held }: Wishes & { held: Held },
): Promise<Sheet> {
  const scale = side / UNITS
  const { narrow = 1 } = hood
  const { lean = 0, near = 1 } = mood.pose ?? {}
  // In narrow hoods faces are small: they come nearer.
  const closer = near * narrow ** 0.4
  const window = { ...usual, turn: usual.turn + (lean * Math.PI) / 180, scale: usual.scale * closer }
  // One sees a little of it from above.
  const pose = seeFromAbove((4 * Math.PI) / 180, { scale })
  const paint = async (surfaces: Surface[]): Promise<Layer> => {
    const painted = await paintSurfaces({ surfaces, reach: REACH }, pose, LIGHT, { isWhole: true, size: 1 })
    return { sheet: painted.front, box: painted.box }
  }
  const face = cut.seen.faces[0]
  const photo = face && mood.feeling ? { ...cut, raster: feelFace(cut.raster, face, mood.feeling) } : cut
  const layers = hood.buildBehind ? [await paint(hood.buildBehind())] : []
  layers.push(await lookOut(photo, window, scale, hood))
  if (face) {
    const upright = { ...face, points: face.points.map(place => toHood(place, window, scale)) }
    const worn = await wearOnFace(cut, face, mood, { pose: poseHead(upright), size: 1, light: LIGHT })
    if (worn) layers.push({ sheet: worn.front, box: worn.box })
  }
  layers.push(await paint([...hood.build(mood), ...putOnTop(hood, mood)]))
  const spots = ICONS.map(spot => ({
    x: spot.x * narrow * scale,
    y: spot.y * scale,
    size: spot.size * scale,
  }))
  if (face && mood.isSipped) spots[0] = holdBefore(toHood(face.points[66], window, scale), held, CUP * scale)
  const others = await layIcons(mood, spots)
  if (isWritten)
    others.push(await placeWords(mood, side, { down: WORDS.down * narrow ** 0.4, size: WORDS.size * narrow }))
  return cutSticker(layers, others, side, held)
}

/** Between two ears there is room for a crown or a party hat. */
function putOnTop({ top }: Hood, { onTop }: Mood): Surface[] {
  if (!top || !onTop) return []
  return onTop(SMALL).surfaces.map(surface => ({
    ...surface,
    at: (u, v, spot) => {
      surface.at(u, v, spot)
      for (const axis of [0, 1, 2]) spot[axis] *= SHRUNK
      spot[1] += top
      spot[2] += 10
    },
  }))
}
