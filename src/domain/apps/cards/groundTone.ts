/** White words stay readable on it: 7:1 and more. */
const LIGHT = 0.09
/** Pictures are paler than what one remembers of them. */
const DEPTH = 1.35
/** Night pictures may be lit up so far: black would look like a hole in the wall. */
const MOST_LIFT = 4
const SHARES = [0.2126, 0.7152, 0.0722]

const toLinear = (value: number) => (value / 255) ** 2.2
const fromLinear = (light: number) => Math.round(255 * Math.min(light, 1) ** (1 / 2.2))

/** A picture's colour ("8fb9c9"), about as dark as the ground of white words has to be. */
export function groundTone(themeColor: string): string | undefined {
  if (!/^[\da-f]{6}$/i.test(themeColor)) return undefined
  const channels = [0, 2, 4].map(at => toLinear(Number.parseInt(themeColor.slice(at, at + 2), 16)) ** DEPTH)
  const light = channels.reduce((sum, channel, index) => sum + channel * SHARES[index], 0)
  const scale = Math.min(MOST_LIFT, LIGHT / light)
  return `rgb(${channels.map(channel => fromLinear(channel * scale)).join(' ')})`
}
