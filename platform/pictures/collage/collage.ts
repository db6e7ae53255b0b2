import type { Photo } from '../../sight/Seen'
import type { Sheet } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { dressEach } from '../wardrobe/dressAll'
import type { Garment } from '../wardrobe/Garment'
import { closeGaps } from './closeGaps'
import { layOnCard } from './layOnCard'

/** Heads are a little larger than life, as in all collages. */
const HEAD = 1.26

/** Everybody in the photo in the same new clothes, glued onto card and cut out. */
export async function cutFigures(photo: Photo, wear: Garment): Promise<Photo> {
  const people = await dressEach(photo, wear, HEAD)
  return { ...photo, stickers: await Promise.all(people.map(person => layOnCard(closeGaps(person)))) }
}

/** How wide each of so many figures is, in parts of the picture. */
const WIDE = [1.12, 0.86, 0.74, 0.62, 0.52]
/** How much of small ones stands above the lower edge, and how much air is above large ones. */
const [SHOWN, AIR] = [0.86, 0.07]

/** Lays cut-out figures side by side onto a ground, each with its shadow. */
export function layFigures({ pen, width, height }: Scene, figures: Sheet[]) {
  pen.startFigure()
  const wide = width * WIDE[figures.length - 1]
  const step = figures.length > 1 ? (width - wide * 0.86) / (figures.length - 1) : 0
  for (const [index, figure] of figures.entries()) {
    const tall = (wide * figure.height) / figure.width
    const x = width / 2 - wide / 2 + (index - (figures.length - 1) / 2) * step
    const box = { x, y: Math.max(height * AIR, height - tall * SHOWN), width: wide, height: tall }
    pen.blur(wide / 80, () =>
      pen.place({ x: wide / 150, y: wide / 60, opacity: 0.45 }, () => pen.silhouette(figure, box, '#120a24')),
    )
    pen.picture(figure, box)
  }
}
