import { matteEdges } from '../../sight/matteEdges'
import type { Photo } from '../../sight/Seen'
import { keepOne } from '../guests/partPeople'
import type { Sheet } from '../kit/Pen'
import type { Light } from '../surfaces/lightSurfaces'
import { seeFromAbove } from '../surfaces/Pose'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import type { Surface } from '../surfaces/Surface'
import { cutSticker, type Layer } from './cutSticker'
import { frameFace, frameThing, toHood } from './fitFace'
import type { Hood } from './Hood'
import { paintIcon } from './icons'
import { lookOut } from './lookOut'
import { placeWords } from './makeStickers'
import type { Mood } from './moods'
import { wearMood } from './wearMood'

/** How many units of a hood fit across a picture. */
const UNITS = 350
const LIGHT: Light = { from: [-0.42, 0.62, 0.66], strength: 1.04, tint: [1, 0.99, 0.97] }
/** How far around its hole a hood is built, in its own units, and where an icon and words stand. */
const REACH = 270
const ICON = { x: 122, y: 34, size: 92 }
const WORDS = { down: 120 / UNITS, size: 0.86 }

/** Somebody's face looks out of a hood. */
export async function wearHood(
  given: Photo,
  hood: Hood,
  mood: Mood,
  side: number,
  { isWritten, isMirrored = false }: { isWritten: boolean; isMirrored?: boolean },
): Promise<Sheet> {
  const scale = side / UNITS
  // One sees a little of it from above.
  const pose = seeFromAbove((4 * Math.PI) / 180, { scale })
  const paint = async (surfaces: Surface[]): Promise<Layer> => {
    const painted = await paintSurfaces({ surfaces, reach: REACH }, pose, LIGHT, { isWhole: true, size: 1 })
    return { sheet: painted.front, box: painted.box }
  }
  const photo = matteEdges(keepOne(given))
  const face = photo.seen.faces[0]
  const window = face ? frameFace(face) : frameThing(photo)
  const layers = hood.buildBehind ? [await paint(hood.buildBehind())] : []
  layers.push(await lookOut(photo, window, scale, hood))
  if (face && mood.onFace) {
    const upright = { ...face, points: face.points.map(place => toHood(place, window, scale)) }
    const worn = await wearMood({ photo }, upright, { onFace: mood.onFace, isMask: mood.isMask }, 1, LIGHT)
    for (const { front, box } of worn) layers.push({ sheet: front, box })
  }
  layers.push(await paint(hood.build(mood)))
  const mirrored = isMirrored ? layers.length : 0
  if (mood.icon) {
    const half = (ICON.size * scale) / 2
    layers.push({
      sheet: await paintIcon(mood.icon, half * 2),
      box: { x: ICON.x * scale - half, y: ICON.y * scale - half, width: half * 2, height: half * 2 },
    })
  }
  if (isWritten) layers.push(await placeWords(mood, side, WORDS))
  return cutSticker(layers, side, mirrored)
}
