type Size = { width: number; height: number }

export function resizePlane(plane: Float32Array, from: Size, to: Size): Float32Array {
  const result = new Float32Array(to.width * to.height)
  const across = from.width / to.width
  const down = from.height / to.height
  const columns = Array.from({ length: to.width }, (_, x) => place(x, across, from.width))
  for (let y = 0, at = 0; y < to.height; y++) {
    const row = place(y, down, from.height)
    const top = row.first * from.width
    const bottom = row.second * from.width
    for (const { first, second, share } of columns) {
      const upper = plane[top + first] + (plane[top + second] - plane[top + first]) * share
      const lower = plane[bottom + first] + (plane[bottom + second] - plane[bottom + first]) * share
      result[at++] = upper + (lower - upper) * row.share
    }
  }
  return result
}

/** Between which two old values a new one lies. */
function place(index: number, step: number, length: number) {
  const position = Math.min(length - 1, Math.max(0, (index + 0.5) * step - 0.5))
  const first = Math.floor(position)
  return { first, second: Math.min(length - 1, first + 1), share: position - first }
}
