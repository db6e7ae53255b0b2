import type { Face, Photo } from '../../sight/Seen'
import { boundFigure, inviteGuest } from '../guests/inviteGuest'
import { measureFace, measureTurn, TURNED } from '../guests/measureFace'
import { trimNeck } from '../guests/trimNeck'
import type { Sheet } from '../kit/Pen'
import { type Box, cutSticker, type Layer } from './cutSticker'
import { cutWithHair } from './cutWithHair'
import { paintIcon } from './icons'
import type { Mood } from './moods'
import { trimHead } from './trimHead'
import { wearMood } from './wearMood'

/** How much of a sticker a head takes, and where an icon stands beside it. */
const HEAD = 0.84
const ICON = { size: 0.3, aside: 0.8, down: 0.74 }

/** A sticker for each mood, with those in the photo by turns. */
export async function makeStickers(given: Photo, moods: Mood[], side: number): Promise<Sheet[]> {
  const photo = await trimHead(trimNeck(given))
  const pet = { photo, figure: boundFigure(photo.seen) }
  const shown = await cutAll(photo)
  return Promise.all(
    moods.map(async (mood, index) => {
      const { sheet, box, face } = shown[index % shown.length]
      const size = (side * HEAD) / Math.max(box.width, box.height)
      const [x, y] = [box.x + box.width / 2, box.y + box.height / 2]
      const lay = (part: Box): Box => ({
        x: (part.x - x) * size,
        y: (part.y - y) * size,
        width: part.width * size,
        height: part.height * size,
      })
      const layers: Layer[] = [{ sheet, box: lay(box) }]
      for (const { front, box: own } of await wearMood(pet, face, mood, size))
        layers.push({ sheet: front, box: lay(own) })
      // Every other one looks the other way.
      const mirrored = index % 2 ? layers.length : 0
      if (mood.icon) {
        const icon = await paintIcon(mood.icon, side * ICON.size)
        const half = (side * ICON.size) / 2
        const [aside, down] = [(box.width * size * ICON.aside) / 2, (box.height * size * ICON.down) / 2]
        // Beside the back of a head that looks aside: not before the mouth.
        const looks = face ? measureTurn(face) * (mirrored ? -1 : 1) : 0
        const x = looks > TURNED ? half * 0.7 - aside - half * 2 : aside - half * 0.7
        const place = { x, y: down - half, width: half * 2, height: half * 2 }
        layers.push({ sheet: icon, box: place })
      }
      return cutSticker(layers, side, mirrored)
    }),
  )
}

type Shown = { sheet: Sheet; box: Box; face?: Face }

/** Everybody's head, or an animal or thing as a whole. */
async function cutAll(photo: Photo): Promise<Shown[]> {
  const { faces } = photo.seen
  if (faces.length === 1) return [{ ...(await cutWithHair(photo, faces[0])), face: faces[0] }]
  const guest = await inviteGuest(photo)
  const { width, height } = photo.raster
  if (!faces.length) return [guest.figure ?? { sheet: guest.whole, box: { x: 0, y: 0, width, height } }]
  return guest.heads.map(({ sheet, eyes: [x, y], face }) => {
    const { eyes } = measureFace(face)
    return { sheet, face, box: { x: eyes[0] - x, y: eyes[1] - y, width: sheet.width, height: sheet.height } }
  })
}
