/** Six hex digits with `#`. */
export type Colour = string

type Channels = [number, number, number]

/**
 * Needs all six digits: '#f08a2c' gives 240, 138 and 44, but '#fff' would be read as 0, 15 and
 * 255.
 */
export function channelsOf(colour: Colour): Channels {
  const value = Number.parseInt(colour.replace('#', ''), 16)
  return [value >> 16, (value >> 8) & 255, value & 255]
}

function toHex(channels: number[]): Colour {
  // Padding keeps small channels at two digits, so 10 becomes "0a". Channels must lie within 0 to
  // 255, or the result gets longer than six digits.
  return `#${channels.map(channel => Math.round(channel).toString(16).padStart(2, '0')).join('')}`
}

/** `share` 0 gives the first colour, 1 the second. */
export function mix(first: Colour, second: Colour, share: number): Colour {
  const to = channelsOf(second)
  return toHex(channelsOf(first).map((channel, index) => channel + ((to[index] ?? 0) - channel) * share))
}

export function lighten(colour: Colour, share: number): Colour {
  return mix(colour, '#fffaf0', share)
}

/** Shadows lean towards violet: black makes colours dirty. */
export function darken(colour: Colour, share: number): Colour {
  return mix(colour, '#1a0f33', share)
}

/** How light a colour looks, 0 to 255. */
export function lightnessOf(colour: Colour): number {
  const [red, green, blue] = channelsOf(colour)
  return red * 0.299 + green * 0.587 + blue * 0.114
}

/**
 * The gap between the highest and lowest channel: 0 for any grey, 170 for '#d9382f'.
 */
export function strengthOf(colour: Colour): number {
  const channels = channelsOf(colour)
  return Math.max(...channels) - Math.min(...channels)
}

/**
 * The first match in this list wins, not the first in the text, so "sky blue" and "midnight blue"
 * must stand above plain "blue".
 */
const NAMED: [RegExp, Colour][] = [
  [/\brust/, '#b4532f'],
  [/\bred\b/, '#d9382f'],
  [/\borange\b/, '#f08a2c'],
  [/\bmustard\b|\bturmeric|\bsaffron/, '#d99a1f'],
  [/\byellow\b|\bgold(en)?\b/, '#f5c22f'],
  [/\bgreen\b/, '#3f8f5f'],
  [/\bturquoise\b/, '#2bb3b0'],
  [/\bsky blue\b|\blight blue\b/, '#86bfe6'],
  [/\bindigo\b|\bmidnight blue\b/, '#28336e'],
  [/\bblue\b/, '#2f6fc4'],
  [/\bpurple\b|\bviolet\b/, '#7b4fd0'],
  [/\bpink\b/, '#f08fb0'],
  [/\bcream\b|\blinen\b|\bwhite\b/, '#f6efe0'],
  [/\bsilver\b|\bgr[ea]y\b/, '#9aa0a8'],
  [/\bbrown\b|\bwooden\b|\bleather\b/, '#8a5a36'],
  [/\bblack\b|\bdark\b/, '#2a2833'],
]

/** The colour that stands right before one of the nouns ("a red boat"), if any does. */
export function colourBefore(text: string, noun: RegExp): Colour | undefined {
  const end = text.search(noun)
  if (end < 0) return undefined
  // Only the last piece before the noun counts: in "a blue house and a red boat" the boat gets "a
  // red " and so red, not the blue of the house.
  const before = text.slice(Math.max(0, end - 26), end).split(/[,;.]| with | and | of | on | in /)
  return colourIn(before.at(-1) ?? '')
}

export function colourIn(text: string): Colour | undefined {
  return NAMED.find(([words]) => words.test(text))?.[1]
}
