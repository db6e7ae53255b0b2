import { type Colour, distance } from '../colourGroups'

const ROUNDS = 80
const STEP = 0.35
/** What a line costs even along the sharpest edge: less would let it wander. */
const LEAST_COST = 0.04

/**
 * Parts a picture in two so that the line between the parts is short and runs where colours change. `leanings` say how
 * much each pixel wants to be in (above 0) or out; the answer is 0 or 1 nearly everywhere. Whoever asks again is
 * answered from where the line lay before.
 */
export function cutAlongEdges(
  colours: Colour[],
  width: number,
): (leanings: Float32Array) => Float32Array<ArrayBuffer> {
  const { length } = colours
  const across = new Float32Array(length)
  const down = new Float32Array(length)
  let mean = 1
  for (let pixel = 0; pixel < length; pixel++) {
    if ((pixel + 1) % width) across[pixel] = distance(colours[pixel], colours[pixel + 1]) ** 2
    if (pixel + width < length) down[pixel] = distance(colours[pixel], colours[pixel + width]) ** 2
    mean += (across[pixel] + down[pixel]) / length
  }
  const price = (value: number) => LEAST_COST + (1 - LEAST_COST) * Math.exp(-value / mean)
  const [costAcross, costDown] = [across.map(price), down.map(price)]
  const [pullAcross, pullDown] = [new Float32Array(length), new Float32Array(length)]
  let inside: Float32Array<ArrayBuffer> | undefined
  return leanings => {
    inside ??= Float32Array.from(leanings, value => (value > 0 ? 1 : 0))
    const ahead = inside.slice()
    for (let round = 0; round < ROUNDS; round++) {
      for (let pixel = 0; pixel < length; pixel++) {
        const here = ahead[pixel]
        if ((pixel + 1) % width) {
          const most = costAcross[pixel]
          const pull = pullAcross[pixel] + STEP * (ahead[pixel + 1] - here)
          pullAcross[pixel] = Math.min(most, Math.max(-most, pull))
        }
        if (pixel + width < length) {
          const most = costDown[pixel]
          const pull = pullDown[pixel] + STEP * (ahead[pixel + width] - here)
          pullDown[pixel] = Math.min(most, Math.max(-most, pull))
        }
      }
      for (let pixel = 0; pixel < length; pixel++) {
        let pull = pullAcross[pixel] + pullDown[pixel] + leanings[pixel]
        if (pixel % width) pull -= pullAcross[pixel - 1]
        if (pixel >= width) pull -= pullDown[pixel - width]
        const value = Math.min(1, Math.max(0, inside[pixel] + STEP * pull))
        ahead[pixel] = 2 * value - inside[pixel]
        inside[pixel] = value
      }
    }
    return inside.slice()
  }
}
