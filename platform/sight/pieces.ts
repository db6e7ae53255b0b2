/*
 * Finds areas that hang together in planes stored row by row, where pixels touch by their sides
 * and not by their corners. One walk marks what can be reached from given starts, and the choice
 * of the main piece and the filling of holes rest on it. The listing of pieces walks by itself,
 * since it gathers pixel numbers instead of marks.
 */
import { blurPlane } from './plane/blurPlane'

/** Marks everything that can be reached from some pixels without leaving what `isIn` allows. */
export function flood(
  starts: number[],
  width: number,
  length: number,
  isIn: (pixel: number) => boolean,
): Uint8Array {
  const reached = new Uint8Array(length)
  const queue = starts.filter(isIn)
  for (const pixel of queue) reached[pixel] = 1
  for (let pixel = queue.pop(); pixel !== undefined; pixel = queue.pop()) {
    const x = pixel % width
    const near = [pixel - width, pixel + width]
    // Without these checks pixel 99 of a row of 100 would lead on to pixel 100, at the other side
    // of the picture. Steps above the first row or below the last are caught by the range check.
    if (x > 0) near.push(pixel - 1)
    if (x < width - 1) near.push(pixel + 1)
    for (const next of near) {
      if (next < 0 || next >= length || reached[next] || !isIn(next)) continue
      // Marked when queued, not when visited, so that no neighbour is queued twice.
      reached[next] = 1
      queue.push(next)
    }
  }
  return reached
}

const FIRM = 0.62

/** The piece of a mask that is largest and nearest to the middle. What hangs on it by a thread is another. */
export function keepMain(mask: Float32Array, width: number): Float32Array | undefined {
  const height = mask.length / width
  const reach = Math.max(1, Math.round(width / 60))
  // Blurring breaks threads: with a reach of 1, a long line two pixels wide gets at most 5/9,
  // which is below FIRM, while the middle of one three wide gets 7/9.
  const firm = blurPlane(
    mask.map(value => (value > 0.5 ? 1 : 0)),
    width,
    reach,
  )
  const done = new Uint8Array(mask.length)
  let [best, main] = [0, undefined as Uint8Array | undefined]
  for (let start = 0; start < mask.length; start++) {
    if (done[start] || firm[start] < FIRM) continue
    const piece = flood([start], width, mask.length, pixel => firm[pixel] >= FIRM)
    let worth = 0
    for (let pixel = 0; pixel < piece.length; pixel++) {
      if (!piece[pixel]) continue
      done[pixel] = 1
      // A pixel counts 1 in the middle and about 0.29 in a corner.
      worth += 1 - Math.hypot((pixel % width) / width - 0.5, Math.floor(pixel / width) / height - 0.5)
    }
    if (worth > best) [best, main] = [worth, piece]
  }
  // Nothing is firm in an empty mask, nor in one of mere threads.
  if (!main) return undefined
  // The wider blur brings back the border that FIRM cut off, with its own soft values.
  const near = blurPlane(Float32Array.from(main), width, reach * 2)
  return mask.map((value, pixel) => (near[pixel] > 0.02 ? value : 0))
}

/** What lies inside a figure belongs to it. */
export function fillHoles(mask: Float32Array, width: number): Float32Array {
  const edge = Array.from(mask.keys()).filter(pixel => {
    const x = pixel % width
    return !x || x === width - 1 || pixel < width || pixel >= mask.length - width
  })
  // Background that the edge can't reach is a hole, even if it touches the outside at a corner.
  const outside = flood(edge, width, mask.length, pixel => mask[pixel] < 0.5)
  return mask.map((value, pixel) => (value >= 0.5 || !outside[pixel] ? 1 : 0))
}

/** The pixels of each piece that hangs together within what `isIn` allows. */
export function listPieces(width: number, length: number, isIn: (pixel: number) => boolean): number[][] {
  const done = new Uint8Array(length)
  const pieces: number[][] = []
  for (let start = 0; start < length; start++) {
    if (done[start] || !isIn(start)) continue
    const piece = [start]
    done[start] = 1
    // The loop also visits pixels that are pushed while it runs, so the piece is its own queue.
    for (const pixel of piece) {
      const x = pixel % width
      const near = [pixel - width, pixel + width]
      if (x > 0) near.push(pixel - 1)
      if (x < width - 1) near.push(pixel + 1)
      for (const next of near) {
        if (next < 0 || next >= length || done[next] || !isIn(next)) continue
        done[next] = 1
        piece.push(next)
      }
    }
    pieces.push(piece)
  }
  return pieces
}
