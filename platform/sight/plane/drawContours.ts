import { type Flow, smearPlane } from './findFlow'

type Pen = {
  /** The width of a line, in pixels. */
  width: number
  /** How readily lines appear, and from how much difference on. */
  ink: number
  least: number
  sharpness: number
  /** How far a line runs on along its edge. */
  length: number
}

/** Lines along the dark side of all edges: 1 is ink, 0 is paper. */
export function drawContours(light: Float32Array, width: number, flow: Flow, pen: Pen): Float32Array {
  const near = softenPlane(light, width, pen.width)
  const far = softenPlane(light, width, pen.width * 1.6)
  const difference = near.map((value, pixel) => value - far[pixel])
  return smearPlane(difference, flow, width, pen.length).map(value => {
    const level = value * pen.ink + pen.least
    return level > 0 ? 0 : Math.min(1, -Math.tanh(level * pen.sharpness))
  })
}

/** A fine blur, exact for small radii. */
export function softenPlane(plane: Float32Array, width: number, sigma: number): Float32Array {
  const height = plane.length / width
  const reach = Math.ceil(sigma * 2.5)
  const shares = Float32Array.from({ length: 2 * reach + 1 }, (_, index) =>
    Math.exp(-((index - reach) ** 2) / (2 * sigma * sigma)),
  )
  const total = shares.reduce((sum, share) => sum + share)
  const rows = new Float32Array(plane.length)
  const result = new Float32Array(plane.length)
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      let sum = 0
      for (let step = -reach; step <= reach; step++) {
        const column = Math.min(width - 1, Math.max(0, x + step))
        sum += shares[step + reach] * plane[y * width + column]
      }
      rows[y * width + x] = sum / total
    }
  }
  for (let y = 0; y < height; y++) {
    for (let step = -reach; step <= reach; step++) {
      const from = Math.min(height - 1, Math.max(0, y + step)) * width
      const share = shares[step + reach] / total
      for (let x = 0; x < width; x++) result[y * width + x] += share * rows[from + x]
    }
  }
  return result
}
