import { createRandom } from '../kit/chance'

/** Threads repeat after so many pixels: a power of two. */
const SIZE = 512
/** How much lighter or darker than others they are, and for how long. */
const [DEPTH, LONG] = [0.16, 14]

/** Threads that lie across, and others that hang down. */
const [weft, warp] = [11, 12].map(spin)

/** How light the threads at this place of some cloth are, 1 on the whole: none is like the next. */
export function readThreads(x: number, y: number): number {
  const [column, row] = [Math.floor(x) & (SIZE - 1), Math.floor(y) & (SIZE - 1)]
  return 1 + DEPTH * (weft[row * SIZE + column] + warp[column * SIZE + row])
}

/** Rows of threads that grow thicker and thinner, -0.5 to 0.5. */
function spin(seed: number): Float32Array {
  const random = createRandom(seed)
  const fibres = Float32Array.from({ length: SIZE * SIZE }, () => random() - 0.5)
  return fibres.map((_, at) => {
    const row = at & ~(SIZE - 1)
    let sum = 0
    for (let next = 0; next < LONG; next++) sum += fibres[row + ((at + next) & (SIZE - 1))]
    return sum / LONG
  })
}
