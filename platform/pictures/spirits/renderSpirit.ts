import { drawPieces } from '../corner/drawPieces'
import type { Camera, Light } from '../corner/traceSolids'
import { cutSheet } from '../guests/cutSheet'
import type { Sheet } from '../kit/Pen'
import { buildSpirit } from './buildSpirits'

/** How many metres its picture shows, and how high above its feet the camera is. */
const [SHOWN, EYE] = [1.34, 0.62]
const FOCAL = 3.2
/** Between edges it is neither day nor night. */
const AIR = [150, 104, 84]
const FINE = 0.7

/** A spirit in the light of its lantern, in a square whose lower edge it stands on. */
export async function renderSpirit(shape: string, side: number): Promise<Sheet | undefined> {
  const spirit = buildSpirit(shape)
  if (!spirit) return undefined
  const metre = side / SHOWN
  const far = (FOCAL * side) / metre
  const camera: Camera = {
    height: EYE,
    focal: FOCAL * side,
    middle: side / 2,
    horizon: side * 0.985 - EYE * metre,
  }
  const [x, y, z] = spirit.lantern
  const light: Light = {
    ...{ side: -1, strength: 0.82, tint: [1.08, 0.97, 0.88], floor: [0.5, 0.32, 0.2] },
    lamp: [x, y, z + 0.22 - far],
  }
  const data = Uint8Array.from({ length: side * side * 3 }, (_, at) => AIR[at % 3])
  const empty = new Float32Array(side * side)
  const blank = {
    raster: { data, width: side, height: side },
    seen: { width: side, height: side, figure: empty, fine: empty, faces: [] },
  }
  const part = { x: 0, y: 0, width: side, height: side }
  const { raster, seen } = drawPieces(
    blank,
    [{ solids: spirit.solids, x: 0, z: -far, turn: 0 }],
    camera,
    light,
    part,
  )
  return cutSheet(
    raster,
    seen.figure,
    seen.figure.map(cover => cover * FINE),
    part,
  )
}
