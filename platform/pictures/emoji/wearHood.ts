import type { Photo } from '../../sight/Seen'
import type { Sheet } from '../kit/Pen'
import type { Light } from '../surfaces/lightSurfaces'
import { seeFromAbove } from '../surfaces/Pose'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import { cutSticker, type Layer } from './cutSticker'
import { frameFace, frameThing, toHood } from './fitFace'
import type { Hood } from './hoods'
import { paintIcon } from './icons'
import { lookOut } from './lookOut'
import type { Mood } from './moods'
import { wearMood } from './wearMood'

/** How many units of a hood fit across a picture. */
const UNITS = 350
const LIGHT: Light = { from: [-0.42, 0.62, 0.66], strength: 1.04, tint: [1, 0.99, 0.97] }
/** How far around its hole a hood is built, in its own units, and where an icon stands beside it. */
const REACH = 215
const ICON = { x: 104, y: 106, size: 104 }

/** Somebody's face looks out of a hood. */
export async function wearHood(photo: Photo, hood: Hood, mood: Mood, side: number): Promise<Sheet> {
  const scale = side / UNITS
  // One sees a little of it from above.
  const pose = seeFromAbove((4 * Math.PI) / 180, { scale })
  const group = { surfaces: hood.build(), reach: REACH }
  const over = await paintSurfaces(group, pose, LIGHT, { isWhole: true, size: 1 })
  const face = photo.seen.faces[0]
  const window = face ? frameFace(face) : frameThing(photo)
  const layers: Layer[] = [await lookOut(photo, window, scale)]
  if (face && mood.onFace) {
    const upright = { ...face, points: face.points.map(place => toHood(place, window, scale)) }
    const worn = await wearMood({ photo }, upright, { words: mood.words, onFace: mood.onFace }, 1, LIGHT)
    for (const { front, box } of worn) layers.push({ sheet: front, box })
  }
  layers.push({ sheet: over.front, box: over.box })
  if (mood.icon) {
    const half = (ICON.size * scale) / 2
    const sheet = await paintIcon(mood.icon, half * 2)
    layers.push({
      sheet,
      box: {
        x: (ICON.x - (hood.narrower ?? 0)) * scale - half,
        y: ICON.y * scale - half,
        width: half * 2,
        height: half * 2,
      },
    })
  }
  return cutSticker(layers, side)
}
