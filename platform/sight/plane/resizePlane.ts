/**
 * Resamples planes to another size by blending the four old values around each new place. The
 * shares for columns are worked out once, when a reader is made, and that reader then fills one
 * row per call, which must be no longer than the new width.
 */
export type Size = { width: number; height: number }

export function resizePlane(plane: Float32Array, from: Size, to: Size): Float32Array {
  const result = new Float32Array(to.width * to.height)
  const readRow = stretchRows(from, to)
  // Each subarray is a view, so the rows land in the result itself.
  for (let y = 0; y < to.height; y++) readRow(plane, y, result.subarray(y * to.width, (y + 1) * to.width))
  return result
}

/** Reads rows of a plane as if it had another size: large pictures need not be held as planes. */
export function stretchRows(from: Size, to: Size) {
  const columns = Array.from({ length: to.width }, (_, x) => place(x, from.width / to.width, from.width))
  const lefts = Int32Array.from(columns, ({ first }) => first)
  const rights = Int32Array.from(columns, ({ second }) => second)
  const shares = Float32Array.from(columns, ({ share }) => share)
  return (plane: Float32Array, y: number, result: Float32Array) => {
    const row = place(y, from.height / to.height, from.height)
    const [top, bottom] = [row.first * from.width, row.second * from.width]
    for (let x = 0; x < result.length; x++) {
      const [left, right, share] = [lefts[x], rights[x], shares[x]]
      const upper = plane[top + left] + (plane[top + right] - plane[top + left]) * share
      const lower = plane[bottom + left] + (plane[bottom + right] - plane[bottom + left]) * share
      result[x] = upper + (lower - upper) * row.share
    }
  }
}

/** Between which two old values a new one lies. */
function place(index: number, step: number, length: number) {
  // Centres of pixels are matched: from 4 to 2 values, index 0 lies at 0.5 × 2 - 0.5 = 0.5,
  // halfway between the first two. From 2 to 4 it would be -0.25, which is held at 0.
  const position = Math.min(length - 1, Math.max(0, (index + 0.5) * step - 0.5))
  const first = Math.floor(position)
  return { first, second: Math.min(length - 1, first + 1), share: position - first }
}
