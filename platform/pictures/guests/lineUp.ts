import { judgeFineness } from '../../sight/judgeFineness'
import type { Face, Photo, Point } from '../../sight/Seen'
import { measureFace, middleOfHead } from '../heads/measureFace'
import { addChest } from './addChest'
import { standAlone } from './standAlone'

const MOST_PEOPLE = 6
/** From the eyes to the chin, in pixels: everybody comes as close as the others. */
const LENGTH = 104
// All that follows is in such lengths.
const TOP = 2.2
/** How far apart people stand, and how much higher every second one does. */
const APART = 1.62
const RAISED = 1.2
const SIDE = 2.2
const BELOW = 2.6

/**
 * Several people side by side, each dressed by `dress`. In the photo they may sit, hug each other or stand behind a
 * table: all that comes from there is their heads.
 */
export async function lineUp(photo: Photo, dress: (bust: Photo) => Promise<Photo>): Promise<Photo> {
  const faces = photo.seen.faces.slice(0, MOST_PEOPLE).toSorted((a, b) => middleOfHead(a) - middleOfHead(b))
  const busts = await Promise.all(
    faces.map(async face => dress(addChest(await standAlone(photo, face, LENGTH)))),
  )
  const width = Math.round(((faces.length - 1) * APART + SIDE * 2) * LENGTH)
  const height = Math.round((TOP + RAISED + 1 + BELOW) * LENGTH)
  const data = new Uint8Array(width * height * 3)
  const mask = new Float32Array(width * height)
  const placed: Face[] = []
  const isRaised = (index: number) => index % 2 === 1
  const order = faces.map((_, index) => index).toSorted((a, b) => Number(isRaised(b)) - Number(isRaised(a)))
  for (const index of order) {
    const { raster, seen } = busts[index]
    const [face] = seen.faces
    const left = Math.round((SIDE + index * APART) * LENGTH - middleOfHead(face))
    const eyes = (TOP + (isRaised(index) ? 0 : RAISED)) * LENGTH
    const top = Math.round(eyes - measureFace(face).eyes[1])
    for (let y = Math.max(0, top); y < height; y++)
      for (let x = Math.max(0, left); x < Math.min(width, left + raster.width); x++) {
        // Whoever stands higher needs more of the cloth: it goes on as in a mirror.
        const row = y - top < raster.height ? y - top : Math.max(0, raster.height * 2 - 2 - y + top)
        const from = row * raster.width + x - left
        const [to, cover] = [y * width + x, seen.figure[from]]
        if (!cover) continue
        for (let channel = 0; channel < 3; channel++) {
          const below = mask[to] ? data[to * 3 + channel] : raster.data[from * 3 + channel]
          data[to * 3 + channel] = below + (raster.data[from * 3 + channel] - below) * cover
        }
        mask[to] = Math.max(mask[to], cover)
      }
    const move = ([x, y]: Point): Point => [x + left, y + top]
    const box = { ...face.box, x: face.box.x + left, y: face.box.y + top }
    placed.push({ ...face, box, points: face.points.map(move) })
  }
  const seen = { width, height, figure: mask, faces: placed, isCut: busts.every(bust => bust.seen.isCut) }
  return { raster: { data, width, height }, seen: { ...seen, fine: judgeFineness(seen) } }
}
