import { turnPhoto } from '../../pictures/guests/turnPhoto'
import { findHair } from '../../pictures/heads/findHair'
import { measureFace, middleOfHead } from '../../pictures/heads/measureFace'
import { takeHead } from '../../pictures/heads/takeHead'
import { hasLongHair } from '../../pictures/toys/guessToyHair'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'

/** How far long hair reaches from the eyes, in lengths from there to the chin. */
const LOCKS = { aside: 1.22, down: 1.85 }

/** A head with its hair, without neck and shoulders; `length` is that from the eyes to the chin. */
export async function takePaperHead(photo: Photo, face: Face, length: number): Promise<Photo> {
  const { head } = await takeHead(photo, face, length)
  // Long hair would stand out from a head that is turned upright.
  const hangs = hasLongHair(photo, face, findHair(photo, face))
  return trimLocks(hangs ? head : await turnPhoto(head, measureFace(face).lean))
}

/** Scissors round off the ends of long hair. */
function trimLocks({ raster, seen }: Photo): Photo {
  const { eyes, length } = measureFace(seen.faces[0])
  const middle = middleOfHead(seen.faces[0])
  const figure = seen.figure.map((value, pixel) => {
    const down = (Math.floor(pixel / seen.width) - eyes[1]) / length
    if (!value || down < 0) return value
    const aside = Math.abs((pixel % seen.width) - middle) / length
    return value * rise(1.02, 0.97, (aside / LOCKS.aside) ** 3 + (down / LOCKS.down) ** 3)
  })
  return { raster, seen: { ...seen, figure } }
}
