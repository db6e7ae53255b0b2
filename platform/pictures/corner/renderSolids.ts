import { cutSheet } from '../guests/cutSheet'
import type { Sheet } from '../kit/Pen'
import { drawPieces } from './drawPieces'
import type { Solid } from './solids'
import type { Camera, Light } from './traceSolids'

const FOCAL = 3.2
/** Between edges it is neither day nor night. */
const AIR = [150, 104, 84]
/** How fine brushes stay on them. */
const FINE = 0.7

/** Solids by themselves, in a square that shows so many metres; they stand just above its lower edge. */
export async function renderSolids(
  solids: Solid[],
  side: number,
  { shown, eye }: { shown: number; eye: number },
  light: Light,
  care = FINE,
): Promise<Sheet> {
  const metre = side / shown
  const far = FOCAL * shown
  const camera: Camera = {
    height: eye,
    focal: FOCAL * side,
    middle: side / 2,
    horizon: side * FOOT - eye * metre,
  }
  const [x, y, z] = light.lamp
  const data = Uint8Array.from({ length: side * side * 3 }, (_, at) => AIR[at % 3])
  const empty = new Float32Array(side * side)
  const blank = {
    raster: { data, width: side, height: side },
    seen: { width: side, height: side, figure: empty, fine: empty, faces: [] },
  }
  const part = { x: 0, y: 0, width: side, height: side }
  const pieces = [{ solids, x: 0, z: -far, turn: 0 }]
  const { raster, seen } = drawPieces(blank, pieces, camera, { ...light, lamp: [x, y, z - far] }, part)
  const fine = seen.figure.map(cover => cover * care)
  return cutSheet(raster, seen.figure, fine, part)
}

/** Where they stand, in parts of the side. */
export const FOOT = 0.985
