import { openPhoto } from '../sight/openPhoto'
import { drawPicture, type PictureRequest } from './drawPicture'

/** Runs where photos can be looked at: whoever is in them comes into the picture. */
export function drawWithGuests(request: PictureRequest): Promise<Uint8Array> {
  return drawPicture(request, openPhoto)
}
