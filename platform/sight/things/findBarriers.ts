/*
 * Spreads costs from the start pixels over the picture, one colour channel at a time, and adds the
 * three up. A way costs the span between its highest and lowest value, so slow drifts add up but
 * repeated small ripples do not.
 */
import type { Colour } from '../colourGroups'

/** How much the colours must change on the calmest way in from some places, 0 to 1. */
export function findBarriers(
  colours: Colour[],
  width: number,
  isStart: (place: { x: number; y: number }) => boolean,
  leap = 1,
): Float32Array {
  const result = new Float32Array(colours.length)
  for (let channel = 0; channel < 3; channel++) {
    const value = Float32Array.from(colours, colour => colour[channel])
    const [high, low, cost] = [value.slice(), value.slice(), new Float32Array(value.length).fill(1e4)]
    for (let pixel = 0; pixel < value.length; pixel++) {
      if (isStart({ x: pixel % width, y: Math.floor(pixel / width) })) cost[pixel] = 0
    }
    const visit = (pixel: number, from: number) => {
      const [most, least] = [Math.max(high[from], value[pixel]), Math.min(low[from], value[pixel])]
      // From 50 over 58 to 52 costs 8 at both later pixels. Starts cost 0, so nothing replaces
      // them.
      if (most - least >= cost[pixel]) return
      cost[pixel] = most - least
      high[pixel] = most
      low[pixel] = least
    }
    for (let pass = 0; pass < 4; pass++)
      for (let step = 0; step < value.length; step++) {
        const pixel = pass % 2 ? value.length - 1 - step : step
        const x = pixel % width
        // With a leap of 2, a line one pixel thin can be stepped over uncounted.
        for (let far = 1; far <= leap; far++) {
          if (pass % 2) {
            if (x < width - far) visit(pixel, pixel + far)
            if (pixel + width * far < value.length) visit(pixel, pixel + width * far)
          } else {
            if (x >= far) visit(pixel, pixel - far)
            if (pixel >= width * far) visit(pixel, pixel - width * far)
          }
        }
      }
    for (let pixel = 0; pixel < value.length; pixel++) result[pixel] += cost[pixel]
  }
  // The top 1.5 percent may saturate; the floor of 30 keeps faint changes in an even picture
  // small.
  const most = result.toSorted()[Math.floor(result.length * 0.985)]
  return result.map(value => Math.min(1, value / Math.max(30, most)))
}
