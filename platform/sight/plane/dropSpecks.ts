type Specks = {
  /** From where on a value counts. */
  from: number
  /** How many pixels must hang together. */
  least: number
  /** Where this is near 1, small things stay. */
  keep?: Float32Array
}

/** Leaves out everything that is small and stands alone. */
export function dropSpecks(plane: Float32Array, width: number, { from, least, keep }: Specks): Float32Array {
  const result = plane.slice()
  const isSeen = new Uint8Array(plane.length)
  const group = new Int32Array(plane.length)
  for (let start = 0; start < plane.length; start++) {
    if (isSeen[start] || plane[start] <= from) continue
    let [count, isKept] = [1, false]
    group[0] = start
    isSeen[start] = 1
    for (let at = 0; at < count; at++) {
      const pixel = group[at]
      if (keep && keep[pixel] > 0.8) isKept = true
      const x = pixel % width
      for (let side = x ? -1 : 0; side <= (x < width - 1 ? 1 : 0); side++)
        for (let next = pixel + side - width; next <= pixel + side + width; next += width) {
          if (!(plane[next] > from) || isSeen[next]) continue
          isSeen[next] = 1
          group[count++] = next
        }
    }
    if (count < least && !isKept) for (let at = 0; at < count; at++) result[group[at]] = 0
  }
  return result
}
