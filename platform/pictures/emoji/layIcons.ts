import type { Layer } from './cutSticker'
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
