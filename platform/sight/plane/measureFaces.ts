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

/** Between the light and the dark of a face in usual light, and the least that is believed. */
const [USUAL_RANGE, LEAST_CONTRAST] = [0.52, 0.4]

/** How much light and shade faces have, 1 at the most: those in haze or in shadow have fainter features. */
export function measureContrast(light: Float32Array, fine: Float32Array): number {
  const tones = light.filter((_, pixel) => fine[pixel] > 0.58).sort()
  if (!tones.length) return 1
  const range = tones[Math.floor(tones.length * 0.93)] - tones[Math.floor(tones.length * 0.07)]
  return Math.min(1, Math.max(LEAST_CONTRAST, range / USUAL_RANGE))
}
