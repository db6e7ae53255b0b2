import type { Point } from '../../sight/Seen'
import type { Held, Layer } from './cutSticker'
import { paintIcon } from './icons'
import type { Mood } from './moods'

/** From the middle of a sticker, and how large. */
type Spot = { x: number; y: number; size: number }

/** The things that show a mood: the first and largest one at the first place. */
export function layIcons({ icon, others = [] }: Mood, spots: Spot[]): Promise<Layer[]> {
  return Promise.all(
    [icon, ...others].map(async (name, index) => {
      const { x, y, size } = spots[index]
      const box = { x: x - size / 2, y: y - size / 2, width: size, height: size }
      return { sheet: await paintIcon(name, Math.ceil(size)), box }
    }),
  )
}

/** How far below a mouth the middle of a cup is held, in parts of its size. */
const BELOW = 0.12

/** Before a mouth, so far from the middle of a sticker that is leant or shown the other way round. */
export function holdBefore([x, y]: Point, { isMirrored, lean }: Held, size: number): Spot {
  const [sin, cos] = [Math.sin((lean * Math.PI) / 180), Math.cos((lean * Math.PI) / 180)]
  const across = isMirrored ? -x : x
  return { x: across * cos - y * sin, y: across * sin + y * cos + BELOW * size, size }
}
