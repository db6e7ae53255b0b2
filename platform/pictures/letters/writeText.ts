import { existsSync } from 'node:fs'
import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { type Font, type Glyph, readFont } from './readFont'

export type Typeface =
  | 'berkshire-swash'
  | 'comic-neue'
  | 'fredoka-one'
  | 'inter'
  | 'kalam'
  | 'limelight'
  | 'lobster'
  | 'poppins'
  | 'staatliches'
  | 'yeseva-one'

type Writing = {
  x: number
  y: number
  /** Height of the letters' square; long lines get smaller. */
  size: number
  most?: number
  typeface?: Typeface
  align?: 'start' | 'middle' | 'end'
  weight?: number
  spacing?: number
  turn?: number
  stroke?: Colour
  strokeWidth?: number
  opacity?: number
}

const SUBSETS = ['latin', 'latin-ext', 'cyrillic', 'cyrillic-ext', 'greek', 'vietnamese']
const ALIGNED = { start: 0, middle: -0.5, end: -1 }
const fonts = new Map<string, Font[]>()
const packages = createRequire(import.meta.url)

/** Writes one line. Letters are outlines of our own fonts; only scripts that these lack use the machine's. */
export function writeText(pen: Pen, text: string, fill: Colour, writing: Writing) {
  const { x, y, most, typeface = 'poppins', align = 'middle', weight = 400, spacing = 0, turn = 0 } = writing
  const line = outlineText(text, typeface, weight, spacing)
  const size = most ? Math.min(writing.size, most / Math.max(0.1, line.length)) : writing.size
  const look = {
    ...(writing.stroke ? { stroke: writing.stroke, 'stroke-width': (writing.strokeWidth ?? 2) / size } : {}),
    ...(writing.opacity === undefined ? {} : { opacity: writing.opacity }),
  }
  pen.place({ x, y, scale: size, turn }, () =>
    pen.place({ x: line.length * ALIGNED[align] }, () => {
      if (line.d === undefined) pen.machineText(text, fill, look)
      else pen.letters(line.d, fill, look)
    }),
  )
}

/** The outline of a whole line at size 1, or only its guessed length where our fonts lack a letter. */
function outlineText(
  text: string,
  typeface: Typeface,
  weight = 400,
  spacing = 0,
): { d?: string; length: number } {
  const glyphs = shape(text, typeface, weight)
  if (!glyphs) {
    return { length: Array.from(text).reduce((sum, letter) => sum + guessWidth(letter), 0) }
  }
  let length = 0
  const parts = glyphs.map(({ outline, advance }) => {
    length += advance + spacing
    return outline(length - advance - spacing)
  })
  return { d: parts.join(''), length: Math.max(0, length - spacing) }
}

function guessWidth(letter: string): number {
  if ((letter.codePointAt(0) ?? 0) > 0x2e80) return 1
  return /\p{Script=Arabic}/u.test(letter) ? 0.66 : 0.56
}

/** How wide a line is at size 1. */
export function measureText(text: string, typeface: Typeface, weight = 400): number {
  return outlineText(text, typeface, weight).length
}

/** Narrower than this, in parts of the room, lines would only look squeezed. */
const NARROWEST = 0.55

/** Breaks a text into as few lines as can be, all of about the same length: no word stands alone on the last one. */
function breakEvenly(text: string, typeface: Typeface, most: number, weight = 400): string[] {
  let lines = breakLines(text, typeface, most, weight)
  if (lines.length < 2) return lines
  for (let share = 0.95; share > NARROWEST; share -= 0.05) {
    const narrower = breakLines(text, typeface, most * share, weight)
    if (narrower.length > lines.length) break
    lines = narrower
  }
  return lines
}

/** How much longer one of two lines may be for a break behind a comma, in parts of both. */
const PAUSE = 0.24
const [COMMA, LINK] = [
  /[,;:.!?–]$/,
  /^(?:and|or|but|with|where|who|which|that|because|until|from|than|in|at|on|of|for)$/i,
]

/** A line of verse that is too long becomes two that one can say: the second begins behind a comma, or with a word such as "with". */
export function breakAtSense(text: string, typeface: Typeface, most: number, weight = 400): string[] {
  const words = text.trim().split(/\s+/)
  const lengthOf = (part: string[]) => measureText(part.join(' '), typeface, weight)
  const whole = lengthOf(words)
  if (whole <= most || DENSE.test(text)) return breakEvenly(text, typeface, most, weight)
  const breaks = words.slice(1).flatMap((word, index) => {
    const [first, second] = [lengthOf(words.slice(0, index + 1)), lengthOf(words.slice(index + 1))]
    if (Math.max(first, second) > most) return []
    const gain = COMMA.test(words[index]) ? PAUSE * 2 : LINK.test(word) ? PAUSE : 0
    return [{ at: index + 1, cost: Math.abs(first - second) / whole - gain }]
  })
  const [best] = breaks.toSorted((one, other) => one.cost - other.cost)
  if (!best) return breakEvenly(text, typeface, most, weight)
  return [words.slice(0, best.at).join(' '), words.slice(best.at).join(' ')]
}

/** Breaks a text into lines, none wider than `most` at size 1. */
export function breakLines(text: string, typeface: Typeface, most: number, weight = 400): string[] {
  const lines: string[] = []
  for (const word of splitWords(text)) {
    const longer = `${lines.at(-1) ?? ''}${word}`
    if (lines.length && measureText(longer.trimEnd(), typeface, weight) <= most)
      lines[lines.length - 1] = longer
    else lines.push(word)
  }
  return lines.map(line => line.trimEnd())
}

/** Here nothing stands between words. */
const DENSE = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Thai}]/u
const OPENING = /[「『（《“(]$/
const segmenter = new Intl.Segmenter('ja', { granularity: 'word' })

/** Words with what must stay on their line: the blank and the marks behind them, and an opening mark before. */
function splitWords(text: string): string[] {
  if (!DENSE.test(text)) return text.trim().replace(/\s+/g, ' ').match(/\S+ ?/g) ?? []
  const words: string[] = []
  for (const { segment, isWordLike } of segmenter.segment(text.trim())) {
    const before = words.at(-1)
    const isAlone = isWordLike ? !OPENING.test(before ?? '') : OPENING.test(segment)
    if (before === undefined || isAlone) words.push(segment)
    else words[words.length - 1] += segment
  }
  return words
}

function shape(text: string, typeface: Typeface, weight: number): Glyph[] | undefined {
  const sets = loadFonts(typeface, weight)
  const glyphs = Array.from(text, letter => {
    for (const font of sets) {
      const glyph = font(letter)
      if (glyph) return glyph
    }
    return undefined
  })
  return glyphs.every(glyph => glyph !== undefined) ? glyphs : undefined
}

function loadFonts(typeface: Typeface, weight: number): Font[] {
  const name = `${typeface} ${weight}`
  const known = fonts.get(name)
  if (known) return known
  const folder = join(dirname(packages.resolve(`@fontsource/${typeface}/package.json`)), 'files')
  const files = SUBSETS.map(subset => join(folder, `${typeface}-${subset}-${weight}-normal.woff`))
  const loaded = files.filter(file => existsSync(file)).map(readFont)
  fonts.set(name, loaded)
  return loaded
}
