/*
 * Sorts colours to their nearest group middle, measures each group's share and spread, and returns
 * a function that gives the logarithm of the summed bell curves, or undefined without groups.
 */
import { type Colour, collectGroups, distance } from '../colourGroups'

const LEAST_SPREAD = 60

/** How likely a colour is among many: they are seen as a few clouds, each with its share and its spread. */
export function modelColours(colours: Colour[], count: number): ((colour: Colour) => number) | undefined {
  const middles = collectGroups(colours, count)
  if (!middles.length) return undefined
  const clouds = middles.map(middle => ({ middle, share: 0, spread: 0 }))
  for (const colour of colours) {
    let [best, least] = [0, Number.POSITIVE_INFINITY]
    for (let index = 0; index < middles.length; index++) {
      const away = distance(colour, middles[index])
      if (away < least) [best, least] = [index, away]
    }
    clouds[best].share++
    // A third of the squared distance is the mean variance per channel.
    clouds[best].spread += (least * least) / 3
  }
  for (const cloud of clouds) {
    // Must come before the next line, while `share` is still a count.
    cloud.spread = LEAST_SPREAD + cloud.spread / Math.max(1, cloud.share)
    cloud.share /= colours.length
  }
  return colour => {
    // Keeps the logarithm finite far from all clouds, at about -20.7.
    let sum = 1e-9
    for (const { middle, share, spread } of clouds) {
      const away = distance(colour, middle)
      sum += (share * Math.exp((-away * away) / (2 * spread))) / spread ** 1.5
    }
    return Math.log(sum)
  }
}
