import { findOpening } from '../../clips/eyes/findOpening'
import type { Face, Photo } from '../../sight/Seen'
import { buildShades, pilot } from '../emoji/eyewear'
import { wearOnFace } from '../emoji/wearMood'
import { keepFine } from '../guests/keepMarks'
import { readLight } from '../hats/fitHat'
import { poseHead } from '../hats/poseHead'
import { measureTurn } from '../heads/measureFace'
import { shiny } from '../surfaces/weaves'

const SHADES = { onFace: buildShades(pilot, shiny('#0d0b12', 0.4, 30), shiny('#17131f', 0.15, 30)) }
/** Who looks further aside shows one eye, if any. */
const LOOKS_ASIDE = 0.6

/** Few lines and shapes make no face of eyes that lie behind locks, or are closed and seen from below: dark glasses do, and finer ones. */
export async function wearShades(photo: Photo, face: Face): Promise<Photo | undefined> {
  if (face.hasGlasses) return undefined
  const eyes = [face.points.slice(36, 42), face.points.slice(42, 48)]
  const hidden = eyes.filter(marks => !findOpening(photo.raster, marks, face)).length
  if (hidden < (Math.abs(measureTurn(face)) > LOOKS_ASIDE ? 1 : 2)) return undefined
  const shown = { pose: poseHead(face), size: 1, light: readLight(photo, face) }
  const shades = await wearOnFace(photo, face, SHADES, shown)
  return shades && { ...keepFine(photo), hats: [shades] }
}
