/** The mean of all values up to `radius` away in rows and columns; beyond the edges there is nothing. */
export function averagePlane(plane: Float32Array, width: number, radius: number): Float32Array {
  const height = plane.length / width
  const rows = new Float32Array(plane.length)
  for (let y = 0; y < height; y++) {
    const start = y * width
    let sum = 0
    for (let x = 0; x < Math.min(radius, width); x++) sum += plane[start + x]
    for (let x = 0; x < width; x++) {
      if (x + radius < width) sum += plane[start + x + radius]
      if (x > radius) sum -= plane[start + x - radius - 1]
      rows[start + x] = sum / (Math.min(width - 1, x + radius) - Math.max(0, x - radius) + 1)
    }
  }
  const result = new Float32Array(plane.length)
  const sums = new Float64Array(width)
  for (let y = 0; y < Math.min(radius, height); y++) {
    for (let x = 0; x < width; x++) sums[x] += rows[y * width + x]
  }
  for (let y = 0; y < height; y++) {
    const share = 1 / (Math.min(height - 1, y + radius) - Math.max(0, y - radius) + 1)
    const next = y + radius < height ? (y + radius) * width : -1
    const last = y > radius ? (y - radius - 1) * width : -1
    for (let x = 0; x < width; x++) {
      if (next >= 0) sums[x] += rows[next + x]
      if (last >= 0) sums[x] -= rows[last + x]
      result[y * width + x] = sums[x] * share
    }
  }
  return result
}

/** Softer than the mean alone, and as quick for a wide reach as for a narrow one. */
export function blurPlane(plane: Float32Array, width: number, radius: number): Float32Array {
  return averagePlane(averagePlane(plane, width, radius), width, radius)
}
