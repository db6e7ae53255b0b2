import { cropPhoto } from '../../sight/cropPhoto'
import type { Photo } from '../../sight/Seen'
import { dropScraps } from './dropScraps'
import { framePet } from './framePet'
import { keepHead } from './keepHead'
import { lightenFur } from './lightenFur'

/** How much of what one sees then is around the head, in parts of its width, and how wide that is. */
const [AROUND, WIDTH] = [0.7, 420]

const FINE = 0.75

/** The head of an animal, for a portrait. Of a herd, whoever stands before it sits for that. */
export async function portrayPet(given: Photo, isAnimal = Boolean(given.seen.focus)): Promise<Photo> {
  const { seen } = given
  const whole = seen.focus?.ears ? await framePet(given) : { ...given, seen: { ...seen, focus: undefined } }
  return lightenFur(await comeNear(await keepHead(dropScraps(whole), isAnimal)))
}

/** As large as if it had sat for it. */
async function comeNear(photo: Photo): Promise<Photo> {
  const { head, ...seen } = photo.seen
  if (!head || head.width >= WIDTH) return photo
  const scale = WIDTH / head.width
  const around = head.width * AROUND
  const [x, y] = [head.x - around, head.y - around].map(Math.round)
  const [width, height] = [head.width + around * 2, head.height + around * 2].map(Math.round)
  const near = await cropPhoto(
    photo,
    { x, y, width, height },
    Math.round(width * scale),
    Math.round(height * scale),
  )
  const place = { x: (head.x - x) * scale, y: (head.y - y) * scale }
  return {
    ...photo,
    raster: near.raster,
    seen: {
      ...seen,
      ...near.seen,
      // Few have ever seen the eyes of an animal so well: they must survive a broad brush.
      fine: near.seen.figure.map(value => value * FINE),
      head: { ...place, width: WIDTH, height: head.height * scale },
    },
  }
}
