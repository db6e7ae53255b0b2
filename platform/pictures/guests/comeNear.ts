import { cropPhoto } from '../../sight/cropPhoto'
import type { Photo } from '../../sight/Seen'

/** How much of what one sees then is around the head, in parts of its width, and how wide that is. */
const [AROUND, WIDTH] = [0.7, 420]

const FINE = 0.75

/** An animal's head, as large as if it had sat for a portrait. */
export async function comeNear(photo: Photo): Promise<Photo> {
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
