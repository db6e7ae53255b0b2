import { colourPhoto } from '../sight/colouring/colourise'
import { findSubject } from '../sight/findMain'
import { openNet } from '../sight/openNet'
import { openPhoto } from '../sight/openPhoto'
import { findThings } from '../sight/things/findThings'
import { drawPicture } from './drawPicture'
import type { PictureRequest } from './Sketch'

/** Runs where photos can be looked at: whoever is in them comes into the picture. */
export function drawWithGuests(request: PictureRequest): Promise<Uint8Array> {
  return drawPicture(request, {
    lookAt: async file => findSubject(await openPhoto(file)),
    colour: colourPhoto,
    findThings: photo => findThings(photo, openNet('things').weights),
  })
}
