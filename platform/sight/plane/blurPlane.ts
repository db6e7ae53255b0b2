// Used again by every call: there are hundreds for a picture.
let rows = new Float32Array(0)

/** The mean of all values up to `radius` away in rows and columns; beyond the edges there is nothing. */
export function averagePlane(plane: Float32Array, width: number, radius: number): Float32Array {
  const height = plane.length / width
  if (rows.length < plane.length) rows = new Float32Array(plane.length)
  const sharesOf = (length: number) =>
    Float64Array.from(
      { length },
      (_, at) => 1 / (Math.min(length - 1, at + radius) - Math.max(0, at - radius) + 1),
    )
  const across = sharesOf(width)
  const [firstLoss, lastGain] = [radius + 1, width - radius]
  for (let start = 0; start < plane.length; start += width) {
    let sum = 0
    for (let x = 0; x < Math.min(radius, width); x++) sum += plane[start + x]
    for (let x = 0; x < width; x++) {
      if (x < lastGain) sum += plane[start + x + radius]
      if (x >= firstLoss) sum -= plane[start + x - firstLoss]
      rows[start + x] = sum * across[x]
    }
  }
  const result = new Float32Array(plane.length)
  const down = sharesOf(height)
  const sums = new Float64Array(width)
  for (let y = 0; y < Math.min(radius, height); y++) {
    for (let x = 0; x < width; x++) sums[x] += rows[y * width + x]
  }
  for (let y = 0; y < height; y++) {
    const next = y + radius < height ? (y + radius) * width : -1
    const last = y > radius ? (y - radius - 1) * width : -1
    for (let x = 0; x < width; x++) {
      if (next >= 0) sums[x] += rows[next + x]
      if (last >= 0) sums[x] -= rows[last + x]
      result[y * width + x] = sums[x] * down[y]
    }
  }
  return result
}

/** Softer than the mean alone, and as quick for a wide reach as for a narrow one. */
export function blurPlane(plane: Float32Array, width: number, radius: number): Float32Array {
  return averagePlane(averagePlane(plane, width, radius), width, radius)
}
