import type { Box } from '../../sight/Seen'
import type { Guest } from './Guest'
import type { Place } from './placeGuest'

/** Somebody in a picture: where their photo lies there, and where in the photo their face is. */
type Shown = { guest: Guest; place: Place; face: Box; depth: number }
/** Somebody whose face stays covered, and who covers it: their numbers. */
type Clash = [number, number]

/** More of a face than this may not lie behind somebody else. */
const MOST_COVERED = 0.02
/** So many points of a face are tried, across and down. */
const TRIED = 9

/** Who is drawn first, so that nobody covers another's face: of those for whom that holds, whoever stands furthest back. */
export function keepFacesFree(people: Shown[]): { order: number[]; clash?: Clash } {
  const waiting = Array.from(people.keys()).toSorted((a, b) => people[b].depth - people[a].depth)
  const order: number[] = []
  let clash: Clash | undefined
  while (waiting.length) {
    const worst = waiting.map(back => {
      const shares = waiting.map(front => (front === back ? 0 : findCovered(people[back], people[front])))
      const most = Math.max(...shares)
      return { back, most, front: waiting[shares.indexOf(most)] }
    })
    const free = worst.find(({ most }) => most <= MOST_COVERED)
    const next = free ?? worst.toSorted((a, b) => a.most - b.most)[0]
    if (!free) clash ??= [next.back, next.front]
    order.push(next.back)
    waiting.splice(waiting.indexOf(next.back), 1)
  }
  return { order, clash }
}

/** How much of a face lies behind somebody, from 0 to 1. */
function findCovered({ place, face }: Shown, front: Shown): number {
  const { width, height, figure } = front.guest.photo.seen
  let covered = 0
  for (let point = 0; point < TRIED * TRIED; point++) {
    const [across, down] = [((point % TRIED) + 0.5) / TRIED, (Math.floor(point / TRIED) + 0.5) / TRIED]
    // Faces are round.
    if (Math.hypot(across - 0.5, down - 0.5) > 0.5) continue
    const x = place.x + (face.x + face.width * across) * place.scale
    const y = place.y + (face.y + face.height * down) * place.scale
    const column = Math.round((x - front.place.x) / front.place.scale)
    const row = Math.round((y - front.place.y) / front.place.scale)
    if (column < 0 || row < 0 || column >= width || row >= height) continue
    if (figure[row * width + column] > 0.5) covered++
  }
  return covered / ((TRIED * TRIED * Math.PI) / 4)
}
