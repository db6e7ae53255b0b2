const NOBODY_COLOR = 'rgb(249, 250, 251)'
const SATURATION = 75
const VALUE = 90
const EMOJI = /\p{Emoji_Presentation}|\p{Extended_Pictographic}\ufe0f/u
/** A letter without accents or vowel signs of its own. */
const PLAIN_START = /^[\p{L}\p{N}](?!\p{M})/u

let segmenter: Intl.Segmenter | undefined

/** One user has the same bright colour on every screen and device. */
export function avatarColor(userId?: string): string {
  if (!userId) return NOBODY_COLOR
  const seed = Number.parseInt(userId.slice(-10), 10) || 1
  return `rgb(${hsvToRgb((2027 * seed) % 361, SATURATION, VALUE).join(', ')})`
}

/** The letter, or the emoji, that stands for a name. */
export function avatarLetter(name?: string): string {
  if (!name) return ''
  const text = name.trim()
  const [plainLetter] = text.match(PLAIN_START) ?? []
  if (plainLetter && !EMOJI.test(text)) return plainLetter.toUpperCase()
  // Slow phones take 50 ms to make one, and most names do without.
  segmenter ??= new Intl.Segmenter()
  const letters = Array.from(segmenter.segment(text), ({ segment }) => segment)
  return letters.find(letter => EMOJI.test(letter)) ?? letters[0]?.toUpperCase() ?? 'A'
}

/** Hue in degrees, the others in percent. Gives red, green and blue from 0 to 255. */
function hsvToRgb(hue: number, saturation: number, value: number): [number, number, number] {
  const sector = (hue % 360) / 60
  const rest = sector - Math.floor(sector)
  const v = value / 100
  const p = v * (1 - saturation / 100)
  const q = v * (1 - (rest * saturation) / 100)
  const t = v * (1 - ((1 - rest) * saturation) / 100)
  const colors = [
    [v, t, p],
    [q, v, p],
    [p, v, t],
    [p, q, v],
    [t, p, v],
    [v, p, q],
  ]
  const [red, green, blue] = colors[Math.floor(sector)].map(channel => Math.round(channel * 255))
  return [red, green, blue]
}
