/** How much lighter a speck is than anything around it, and how much that may differ (0 to 255). */
const [LEAST, MOST_ROUGH] = [20, 60]
/** How far around a speck the photo is whole, in parts of the longer side. */
const AROUND = 0.006
const PLACES = 16

/** Finds small light specks on calm ground. Eyes and teeth, which are `fine`, have some of their own. */
export function findDust(light: Float32Array, width: number, fine: Float32Array): number[][] {
  const side = Math.max(width, light.length / width)
  const reach = Math.max(3, Math.round(side * AROUND))
  const ring = Array.from({ length: PLACES }, (_, place) => {
    const turn = (place / PLACES) * Math.PI * 2
    return Math.round(Math.sin(turn) * reach) * width + Math.round(Math.cos(turn) * reach)
  })
  const specks = []
  const margin = reach * (width + 1)
  const taken = new Uint8Array(light.length)
  for (let pixel = margin; pixel < light.length - margin; pixel++) {
    const value = light[pixel]
    if (taken[pixel] || fine[pixel] > 0.8 || value - light[pixel + ring[0]] < LEAST) continue
    let [least, most] = [255, 0]
    for (const step of ring) {
      const other = light[pixel + step]
      if (other < least) least = other
      if (other > most) most = other
      if (value - most < LEAST) break
    }
    if (value - most < LEAST || most - least > Math.min(MOST_ROUGH, (value - most) * 0.7)) continue
    const speck = []
    for (let row = -reach; row <= reach; row++)
      for (let column = -reach; column <= reach; column++) {
        const part = pixel + row * width + column
        if (row * row + column * column >= reach * reach || light[part] < most + 4) continue
        taken[part] = 1
        speck.push(part)
      }
    specks.push(speck)
  }
  return specks
}
