import sharp from 'sharp'
import { cropPhoto } from '../../sight/cropPhoto'
import { judgeFineness } from '../../sight/judgeFineness'
import { matteEdges } from '../../sight/matteEdges'
import type { Face, Photo, Point } from '../../sight/Seen'
import { keepPiece } from '../guests/cutHead'
import { measureFace } from '../guests/measureFace'
import { channelsOf, lighten } from '../kit/colours'
import { Pen } from '../kit/Pen'
import { type Raster, readRaster } from '../kit/Raster'
import { drawPattern } from '../people/outfits'
import type { Garment } from './Garment'
import { openGarment, SEWN, type SewnName } from './openGarment'
import { partBust } from './partBust'
import { readSewn, type Shades } from './readSewn'

/**
 * Pixels of a sewn garment for the length from the eyes to the chin, and where the chin of who wears it is. Faces are
 * nearer to a camera than shoulders: they look larger than on a mannequin.
 */
export const SCALE = 158
export const CHIN: Point = [450, 116]
/** What shows of somebody then, in such lengths: to each side of the neck, and below the chin. */
const ROOM = { side: 2.3, below: 2.5 }
/** Collars stand higher than on the mannequin: less of a neck has to be made up. */
const RAISED = 0.24
/** Half the width of the neck for which clothes are sewn. */
const NECK = 0.44
/** What is worn below a jacket. */
export const SHIRT = '#f4f4f2'

/** Gives one person a whole new body in new clothes. Head, beard and hair that hangs down stay theirs. */
export async function wearGarment(given: Photo, wear: Garment): Promise<Photo> {
  const photo = matteEdges(await limitSize(given))
  const [sewn, cloth] = await Promise.all([openGarment(chooseCut(wear)), weaveCloth(wear)])
  const [face] = photo.seen.faces
  const parts = partBust(photo, face)
  const { neck, chin, length } = parts
  const left = Math.round(neck.x - ROOM.side * length)
  const width = Math.round(ROOM.side * 2 * length)
  const top = Math.max(0, Math.round(chin - 2.6 * length))
  const height = Math.round(chin + ROOM.below * length) - top
  const data = new Uint8Array(width * height * 3)
  const figure = new Float32Array(width * height)
  const broad = Math.min(1.05, Math.max(0.9, neck.half / length / NECK))
  const isMirrored = comesFromRight(photo, face)
  const shades = { cloth, second: channelsOf(SHIRT), third: channelsOf(findTrim(wear)) } satisfies Shades
  const read = readSewn(sewn, shades)
  const colour = [0, 0, 0]
  for (let y = 0, to = 0; y < height; y++) {
    for (let x = 0; x < width; x++, to++) {
      const [column, row] = [x + left, y + top]
      const isPhoto = column >= 0 && column < photo.raster.width && row < photo.raster.height
      const from = row * photo.raster.width + column
      const aside = (column - neck.x) / length / broad
      const gx = CHIN[0] + (isMirrored ? -aside : aside) * SCALE
      const gy = CHIN[1] + ((row - chin) / length + RAISED) * SCALE
      const { cover, bare } = read(gx, gy, parts.skinAt(column, row), colour)
      const throat = isPhoto ? parts.throat[from] : 0
      const front = isPhoto ? parts.front[from] : 0
      const shadow = isPhoto ? 1 - 0.45 * parts.shadow[from] : 1
      // Their own neck fills the collar, as far as the photo shows it.
      const own = Math.min(1, front + throat * (1 - (cover - bare)))
      const grain = 1 + weaveAt(x, y, length, 1 - bare)
      for (let channel = 0; channel < 3; channel++) {
        const worn = Math.min(255, colour[channel] * shadow * grain)
        const shown = isPhoto ? photo.raster.data[from * 3 + channel] : 0
        data[to * 3 + channel] = cover ? worn + (shown - worn) * own : shown
      }
      figure[to] = Math.max(cover, own)
    }
  }
  const move = ([x, y]: Point): Point => [x - left, y - top]
  const moved = {
    ...face,
    box: { ...face.box, x: face.box.x - left, y: face.box.y - top },
    points: face.points.map(move),
  }
  keepPiece(figure, width, moved.points[30])
  const seen = { width, height, figure, faces: [moved], isCut: true }
  return { raster: { data, width, height }, seen: { ...seen, fine: judgeFineness(seen) } }
}

/** From the eyes to the chin, in pixels: no picture shows somebody closer. */
const CLOSEST = 200

export function limitSize(photo: Photo): Photo | Promise<Photo> {
  const { length } = measureFace(photo.seen.faces[0])
  const scale = CLOSEST / length
  const { width, height } = photo.raster
  if (scale > 0.9) return photo
  return cropPhoto(
    photo,
    { x: 0, y: 0, width, height },
    Math.round(width * scale),
    Math.round(height * scale),
  )
}

export function chooseCut({ outfit, hasTie }: Garment): SewnName {
  if (outfit === 'suit') return hasTie ? 'suit' : 'blazer'
  return outfit
}

export const findTrim = ({ outfit, hasTie, cloth }: Garment) => {
  if (hasTie) return '#8c2f39'
  if (outfit === 'duffel') return '#a9764a'
  if (outfit === 'suit') return '#3a3634'
  // Its ribs are of the same wool, without the pattern.
  if (outfit === 'knit') return cloth
  return lighten(cloth, 0.75)
}

/** Whether the light in a photo falls on the right half of a face. */
function comesFromRight({ raster }: Photo, { points }: Face): boolean {
  const light = (indices: number[]) =>
    indices.reduce((sum, index) => {
      const inner = points[30]
      const [x, y] = [0, 1].map(axis => Math.round(points[index][axis] * 0.6 + inner[axis] * 0.4))
      const at =
        (Math.min(raster.height - 1, Math.max(0, y)) * raster.width +
          Math.min(raster.width - 1, Math.max(0, x))) *
        3
      return sum + raster.data[at] + raster.data[at + 1] + raster.data[at + 2]
    }, 0)
  return light([14, 13, 12]) > light([2, 3, 4]) * 1.12
}

/** The cloth as it lies on a table, as large as the garment. */
export async function weaveCloth(wear: Garment): Promise<Raster> {
  const { width, height } = SEWN
  const { weave, cloth, pattern } = wear
  if (weave) return weave
  const pen = new Pen(5, width, height)
  pen.place({ x: CHIN[0], y: CHIN[1], scale: SCALE / 100 }, () => {
    pen.rect(-700, -300, 1400, 1500, cloth)
    if (pattern) pen.place({ x: -420, y: -100 }, () => drawPattern(pen, { cloth, pattern }, 0, 1000, 840))
  })
  return readRaster(sharp(pen.svg('all', width, height)).flatten({ background: cloth }))
}

/** Threads, and the grain of the photo. */
function weaveAt(x: number, y: number, length: number, cloth: number): number {
  const thread = length / 34
  const chance = Math.sin(x * 12.9898 + y * 78.233) * 43758.5453
  return Math.sin(((x + y) / thread) * Math.PI) * 0.012 * cloth + (chance - Math.floor(chance) - 0.5) * 0.05
}
