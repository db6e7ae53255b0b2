import { renderSolids } from '../corner/renderSolids'
import type { Sheet } from '../kit/Pen'
import { buildSpirit } from './buildSpirits'

/** How many metres its picture shows, and how high above its feet the camera is. */
const VIEW = { shown: 1.34, eye: 0.62 }
/** The light of its lantern, and what a street at dusk adds. */
const DUSK = { side: -1, strength: 0.82, tint: [1.08, 0.97, 0.88], floor: [0.5, 0.32, 0.2] }

/** A spirit in the light of its lantern, in a square whose lower edge it stands on. */
export function renderSpirit(shape: string, side: number): Promise<Sheet> {
  const spirit = buildSpirit(shape)
  const [x, y, z] = spirit.lantern
  return renderSolids(spirit.solids, side, VIEW, { ...DUSK, lamp: [x, y, z + 0.22] })
}
