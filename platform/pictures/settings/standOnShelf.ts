import type { CutOut, Guest } from '../guests/Guest'
import { layFigure } from '../guests/placeGuest'
import type { Scene } from '../kit/Scene'

/** The most that somebody takes of the picture, and where the foot stands that is nearest to us. */
const MOST = { wide: 0.76, tall: 0.68 }
const GROUND = 0.911
/** Into how many columns a figure is divided to find its feet, and how far above the lowest the others are. */
const [COLUMNS, FEET] = [14, 0.13]

/** All of a thing or an animal, with air around it, and a shadow wherever it touches the shelf. */
export function standOnShelf({ pen, width, height }: Scene, { photo }: Guest, figure: CutOut) {
  const { box } = figure
  const scale = Math.min((width * MOST.wide) / box.width, (height * MOST.tall) / box.height)
  const x = width / 2 - (box.x + box.width / 2) * scale
  const y = height * GROUND - (box.y + box.height) * scale
  const column = box.width / COLUMNS
  for (let index = 0; index < COLUMNS; index++) {
    const across = box.x + (index + 0.5) * column
    const lowest = findLowest(photo.seen.figure, photo.seen.width, Math.round(across))
    if (lowest > box.y + box.height * (1 - FEET))
      pen.shadow(x + across * scale, y + lowest * scale - 1, column * scale * 1.5, 0.5)
  }
  layFigure(pen, figure, { x, y, scale })
}

function findLowest(figure: Float32Array, width: number, x: number): number {
  let y = figure.length / width - 1
  while (y > 0 && figure[y * width + x] < 0.5) y--
  return y
}
