/*
 * Clears small separate pieces from a figure, in place. A flood over cells of 4 by 4 pixels
 * numbers and measures the pieces. Then their size or a face decides which stay, and the pixels of
 * the others become 0.
 */
import type { Face } from './Seen'

const CELL = 4
const LEAST_SHARE = 0.12

/** Small pieces that hang together with nobody were taken for people by mistake. */
export function dropScraps(figure: Float32Array, width: number, faces: Face[]) {
  const height = figure.length / width
  const [columns, rows] = [Math.ceil(width / CELL), Math.ceil(height / CELL)]
  const pieces = new Int32Array(columns * rows)
  const sizes = [0]
  const isFigure = (cell: number) => {
    const [x, y] = [(cell % columns) * CELL, Math.floor(cell / columns) * CELL]
    return figure[y * width + x] > 0.3
  }
  for (let start = 0; start < pieces.length; start++) {
    if (pieces[start] || !isFigure(start)) continue
    const piece = sizes.length
    const queue = [start]
    pieces[start] = piece
    sizes.push(0)
    for (let cell = queue.pop(); cell !== undefined; cell = queue.pop()) {
      sizes[piece]++
      const x = cell % columns
      const near = [cell - columns, cell + columns]
      // Without these checks a piece would run on from the end of one row into the next.
      if (x > 0) near.push(cell - 1)
      if (x < columns - 1) near.push(cell + 1)
      for (const other of near) {
        if (other < 0 || other >= pieces.length || pieces[other] || !isFigure(other)) continue
        // Marked before its turn, a cell is queued and counted once.
        pieces[other] = piece
        queue.push(other)
      }
    }
  }
  // If the largest has 1000 cells, a piece of 120 goes and one of 121 stays.
  const least = Math.max(...sizes) * LEAST_SHARE
  const isKept = sizes.map(size => size > least)
  for (const { box } of faces) {
    const x = Math.min(columns - 1, Math.max(0, Math.floor((box.x + box.width / 2) / CELL)))
    const y = Math.min(rows - 1, Math.max(0, Math.floor((box.y + box.height / 2) / CELL)))
    // A face over empty cells marks number 0, which the last loop skips anyway.
    isKept[pieces[y * columns + x]] = true
  }
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const x = pixel % width
    const piece = pieces[Math.floor((pixel - x) / width / CELL) * columns + Math.floor(x / CELL)]
    if (piece && !isKept[piece]) figure[pixel] = 0
  }
}
