import type { Photo } from '../../sight/Seen'
import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { drawFlower } from '../people/faces'
import { type GuestScene, showGuest } from './showGuest'

const PAPERS: Colour[] = ['#e63946', '#f2b632', '#2a9d8f', '#457b9d', '#f28fb0', '#f1faee']
const BEDS = [0.03, 0.12, 0.2, 0.8, 0.88, 0.97]

/** What stands on a table would be lost among flags: its photo stays whole, below them. */
export const keepTable = (photo: Photo): Photo =>
  photo.seen.faces.length
    ? photo
    : { ...photo, seen: { ...photo.seen, figure: photo.seen.figure.map(() => 0) } }

/** A feast: strings of cut paper above the people in the photo or across the room, and flowers beside them. */
export function hangFlags(scene: GuestScene) {
  const { pen, width, height, guests } = scene
  const isRoom = !guests[0].figure && !guests[0].isBlank
  const hangStrings = () =>
    pen.times(isRoom ? 2 : 3, row => hangString(pen, height * (0.01 + row * 0.11), row))
  showGuest(
    scene,
    () => {
      pen.cover(pen.linear(['#34406b', '#c9677a', '#f7b267']))
      pen.glow(width / 2, height * 0.55, height * 0.7, '#ffe0a0', 0.7)
      hangStrings()
    },
    { face: 0.14, air: 0.24 },
  )
  if (isRoom) hangStrings()
  for (const [index, x] of BEDS.entries())
    for (const y of [0.82, 0.95])
      drawFlower(
        pen,
        width * x + (y > 0.9 ? 9 : 0),
        height * y,
        1.5 + (index % 3) * 0.4,
        PAPERS[(index * 2) % 5],
      )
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
