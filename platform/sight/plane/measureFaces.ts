/** How wide faces are in a usual portrait, as a share of its side. */
const USUAL = 0.18

/** How large faces are against those in a usual portrait: 1 if they are alike. */
export function measureFaces(fine: Float32Array, width: number): number {
  let [count, rows] = [0, 0]
  for (let pixel = 0; pixel < fine.length; pixel++) {
    if (fine[pixel] < 0.55) continue
    count++
    if (pixel % width === 0 || fine[pixel - 1] < 0.55) rows++
  }
  return count / Math.max(1, rows) / Math.sqrt(fine.length) / USUAL
}
