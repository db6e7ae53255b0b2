import type { Photo } from '../../sight/Seen'
import { coverWith, layFigure, type Place } from '../guests/placeGuest'
import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { drawFlower } from '../people/faces'
import { type GuestScene, showGuest } from './showGuest'

const PAPERS: Colour[] = ['#e63946', '#f2b632', '#2a9d8f', '#457b9d', '#f28fb0', '#f1faee']
/** Flowers of each lower corner, whole ones: in parts of the picture from there, and how large. */
const BUNCH = [
  [0.075, 0.24, 1.5],
  [0.17, 0.15, 1.05],
  [0.06, 0.1, 0.8],
]
/** How large the corner is that they fill, in parts of the picture, and how much of it people may hide. */
const CORNER = { wide: 0.22, tall: 0.32, hidden: 0.06 }

/** What stands on a table would be lost among flags: its photo stays whole, below them. */
export const keepTable = (photo: Photo): Photo =>
  photo.seen.faces.length
    ? photo
    : { ...photo, seen: { ...photo.seen, figure: photo.seen.figure.map(() => 0) } }

/** A feast where the photo was taken: strings of cut paper and flowers, all of them behind the people in it. */
export function hangFlags(scene: GuestScene) {
  const { pen, width, height, guests } = scene
  const [guest] = guests
  const decorate = (isFree = (_side: number) => true) => {
    pen.times(2, row => hangString(pen, height * (0.01 + row * 0.11), row))
    for (const side of [0, 1])
      if (isFree(side))
        for (const [index, [aside, up, size]] of BUNCH.entries())
          drawFlower(pen, width * Math.abs(side - aside), height * (1 - up), size, PAPERS[index + side * 2])
  }
  if (guest.isBlank)
    return void showGuest(scene, () => {
      pen.cover(pen.linear(['#34406b', '#c9677a', '#f7b267']))
      decorate()
    })
  pen.startFigure()
  const place = coverWith(scene, guest)
  pen.rect(
    0,
    0,
    width,
    height,
    pen.radial(
      [
        ['#ffb45e', 0],
        ['#ff9a4a', 0.2],
      ],
      0.5,
      0.55,
      0.75,
    ),
  )
  // They would stand on whatever is on a table.
  decorate(side => guest.figure !== undefined && measureHidden(scene, place, side) < CORNER.hidden)
  if (guest.figure) layFigure(pen, guest.figure, place)
}

/** How much of a lower corner people hide: flowers behind them would be scraps. 0 is the left one, 1 the right one. */
function measureHidden({ width, height, guests }: GuestScene, { x, y, scale }: Place, side: number): number {
  const { figure, width: across } = guests[0].photo.seen
  const steps = Array.from({ length: 12 }, (_, step) => (step + 0.5) / 12)
  const hidden = steps.flatMap(down =>
    steps.map(aside => {
      const column = (width * Math.abs(side - aside * CORNER.wide) - x) / scale
      const row = (height * (1 - down * CORNER.tall) - y) / scale
      return figure[Math.floor(row) * across + Math.floor(column)] ?? 0
    }),
  )
  return hidden.reduce((sum, value) => sum + value, 0) / hidden.length
}

function hangString(pen: Pen, top: number, row: number) {
  const { width } = pen
  const sag = (x: number) => top + Math.sin((x / width) * Math.PI) * 22
  pen.line(`M0 ${top}Q${width / 2} ${top + 44} ${width} ${top}`, '#fff6e3', 1.4)
  for (let x = 8 + row * 9, index = row; x < width - 10; x += 30, index++) {
    const y = sag(x + 12)
    const paper = PAPERS[index % PAPERS.length]
    pen.path(`M${x} ${y}h25v24l-4 5l-4.5 -5l-4 5l-4.5 -5l-4 5l-4 -5Z`, paper)
    for (const hole of [7, 12.5, 18])
      pen.circle(x + hole, y + (hole === 12.5 ? 14 : 9), 2.2, '#34406b', { opacity: 0.55 })
  }
}
