import type { Photo } from '../../sight/Seen'
import { coverWith, layFigure } from '../guests/placeGuest'
import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { drawFlower } from '../people/faces'
import { type GuestScene, showGuest } from './showGuest'

const PAPERS: Colour[] = ['#e63946', '#f2b632', '#2a9d8f', '#457b9d', '#f28fb0', '#f1faee']
const BEDS = [0.02, 0.1, 0.9, 0.98]

/** What stands on a table would be lost among flags: its photo stays whole, below them. */
export const keepTable = (photo: Photo): Photo =>
  photo.seen.faces.length
    ? photo
    : { ...photo, seen: { ...photo.seen, figure: photo.seen.figure.map(() => 0) } }

/** A feast where the photo was taken: strings of cut paper and flowers, all of them behind the people in it. */
export function hangFlags(scene: GuestScene) {
  const { pen, width, height, guests } = scene
  const [guest] = guests
  const decorate = () => {
    pen.times(2, row => hangString(pen, height * (0.01 + row * 0.11), row))
    for (const [index, x] of BEDS.entries())
      for (const y of [0.88, 0.98]) {
        const size = 1.3 + (index % 3) * 0.35
        drawFlower(pen, width * x + (y > 0.9 ? 9 : 0), height * y, size, PAPERS[(index * 2) % 5])
      }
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
  decorate()
  if (guest.figure) layFigure(pen, guest.figure, place)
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
