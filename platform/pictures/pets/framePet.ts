import { cropPhoto } from '../../sight/cropPhoto'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { completeHead } from './completeHead'

const SIDE = 720
/** How much of what one looks at lies around it. */
const AIR = 1.3
/** From where to where the frame reaches, in parts of the radius. */
const [INNER, OUTER] = [0.9, 0.985]
/** Old gold, from the light to the shade. */
const GOLD = [
  [250, 224, 150],
  [150, 98, 38],
]

/** An animal that can't be cut out: a whole head if it was too close, or else a round picture. `isBare` leaves out the frame. */
export async function framePet(photo: Photo, isBare = false): Promise<Photo> {
  const { focus, width, height } = photo.seen
  if (!focus) return photo
  if (focus.ears) return completeHead(photo, focus)
  const side = Math.min(width, height, Math.max(focus.width, focus.height) * AIR)
  const [x, y] = [focus.x + focus.width / 2, focus.y + focus.height / 2].map((middle, axis) =>
    Math.min(Math.max(0, middle - side / 2), (axis ? height : width) - side),
  )
  const { raster, seen } = await cropPhoto(photo, { x, y, width: side, height: side }, SIDE, SIDE)
  const data = Uint8Array.from(raster.data)
  const figure = new Float32Array(SIDE * SIDE)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const [across, down] = [pixel % SIDE, Math.floor(pixel / SIDE)].map(at => ((at + 0.5) / SIDE) * 2 - 1)
    const far = Math.hypot(across, down)
    figure[pixel] = rise(OUTER + 0.006, OUTER, far)
    const own = isBare ? 0 : rise(INNER - 0.004, INNER, far)
    // A round moulding: its inner side catches the light from above where the outer one is in the shade.
    const bend = ((far - INNER) / (OUTER - INNER)) * 2 - 1
    const shade = 0.45 + 0.5 * Math.sin(bend * 1.4) * ((across + down * 1.6) / far / 1.9)
    const cast = isBare ? 1 : 1 - 0.4 * rise(INNER - 0.05, INNER, far)
    for (let channel = 0; channel < 3; channel++) {
      const gold = GOLD[0][channel] + (GOLD[1][channel] - GOLD[0][channel]) * shade
      const at = pixel * 3 + channel
      data[at] = data[at] * cast * (1 - own) + gold * own
    }
  }
  return {
    raster: { ...raster, data },
    seen: { ...seen, figure, fine: figure.map(value => value * 0.7), isFramed: true },
  }
}
