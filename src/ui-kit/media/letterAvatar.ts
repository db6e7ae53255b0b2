import { hsvToRgb } from '#/foundation/util/hsvToRgb'

const NOBODY_COLOR = 'rgb(249, 250, 251)'
const SATURATION = 75
const VALUE = 90
const EMOJI = /\p{Emoji_Presentation}|\p{Extended_Pictographic}\ufe0f/u
const segmenter = new Intl.Segmenter()

/** One user has the same bright colour on every screen and device. */
export function avatarColor(userId?: string): string {
  if (!userId) return NOBODY_COLOR
  const seed = Number.parseInt(userId.slice(-10), 10) || 1
  return `rgb(${hsvToRgb((2027 * seed) % 361, SATURATION, VALUE).join(', ')})`
}

/** The letter, or the emoji, that stands for a name. */
export function avatarLetter(name?: string): string {
  if (!name) return ''
  const letters = Array.from(segmenter.segment(name.trim()), ({ segment }) => segment)
  return letters.find(letter => EMOJI.test(letter)) ?? letters[0]?.toUpperCase() ?? 'A'
}
