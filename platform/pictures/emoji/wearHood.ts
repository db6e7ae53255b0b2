import { matteEdges } from '../../sight/matteEdges'
import type { Photo } from '../../sight/Seen'
import { keepOne } from '../guests/partPeople'
import type { Sheet } from '../kit/Pen'
import type { Light } from '../surfaces/lightSurfaces'
import { seeFromAbove } from '../surfaces/Pose'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import type { Surface } from '../surfaces/Surface'
import { cutSticker, type Held, type Layer } from './cutSticker'
import { feelFace } from './feelFace'
import { frameFace, frameThing, toHood } from './fitFace'
import type { Hood } from './Hood'
import { layIcons } from './layIcons'
import { lookOut } from './lookOut'
import { placeWords } from './makeStickers'
import type { Mood } from './moods'
import { wearMood } from './wearMood'

/** How many units of a hood fit across a picture. */
const UNITS = 350
const LIGHT: Light = { from: [-0.42, 0.62, 0.66], strength: 1.04, tint: [1, 0.99, 0.97] }
/** How far around its hole a hood is built, in its own units, and where small things and words stand. */
const REACH = 270
const ICONS = [
  { x: 122, y: 34, size: 92 },
  { x: -124, y: 42, size: 66 },
  { x: -138, y: -22, size: 42 },
]
const WORDS = { down: 120 / UNITS, size: 0.86 }

/** Somebody's face looks out of a hood. */
export async function wearHood(
  given: Photo,
  hood: Hood,
  mood: Mood,
  side: number,
  { isWritten, ...held }: { isWritten: boolean } & Partial<Held>,
): Promise<Sheet> {
  const scale = side / UNITS
  // One sees a little of it from above.
  const pose = seeFromAbove((4 * Math.PI) / 180, { scale })
  const paint = async (surfaces: Surface[]): Promise<Layer> => {
    const painted = await paintSurfaces({ surfaces, reach: REACH }, pose, LIGHT, { isWhole: true, size: 1 })
    return { sheet: painted.front, box: painted.box }
  }
  const cut = matteEdges(keepOne(given))
  const face = cut.seen.faces[0]
  const photo = face && mood.feeling ? { ...cut, raster: feelFace(cut.raster, face, mood.feeling) } : cut
  const window = face ? frameFace(face) : frameThing(photo)
  const layers = hood.buildBehind ? [await paint(hood.buildBehind())] : []
  layers.push(await lookOut(photo, window, scale, hood))
  if (face && mood.onFace) {
    const upright = { ...face, points: face.points.map(place => toHood(place, window, scale)) }
    const worn = await wearMood({ photo }, upright, { onFace: mood.onFace, isMask: mood.isMask }, 1, LIGHT)
    for (const { front, box } of worn) layers.push({ sheet: front, box })
  }
  layers.push(await paint(hood.build(mood)))
  const spots = ICONS.map(spot => ({ x: spot.x * scale, y: spot.y * scale, size: spot.size * scale }))
  const others = await layIcons(mood, spots)
  if (isWritten) others.push(await placeWords(mood, side, WORDS))
  return cutSticker(layers, others, side, { isMirrored: false, lean: 0, ...held })
}
