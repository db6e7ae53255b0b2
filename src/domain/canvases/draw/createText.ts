import { Text } from 'konva/lib/shapes/Text.js'
import { fitLetters } from './fitLetters'
import type { Look } from './readLook'

/** Writing without spaces between its words. */
const UNSPACED = /[\u0e00-\u0eff\u1000-\u109f\u1780-\u17ff]/
const SMALLEST_LETTERS = 8
const SHRINK = 0.94
/** Words stay whole for as long as their letters keep this share of their size. */
const LEAST_SHARE = 0.5
/** What is never broken inside. Chinese and Japanese lines may end after each letter. */
const WORDS = /[\p{sc=Han}\p{sc=Hira}\p{sc=Kana}]|[^\s\u200b\p{Pd}\p{sc=Han}\p{sc=Hira}\p{sc=Kana}]+\p{Pd}?/gu

/** A line may end after each word, also where no space shows it. Only for drawing: what is stored stays as it was typed. */
export function markWords(text: string): string {
  if (!UNSPACED.test(text)) return text
  const words = new Intl.Segmenter('th', { granularity: 'word' }).segment(text)
  return Array.from(words, ({ segment }) => segment).join('\u200b')
}

/** Less than anybody sees. Heights are stored rounded, and sums of lines are never quite what they should be. */
const HAIR = 0.01

/** Lines below the box aren't drawn. One that misses it by a hair is. */
function setHeight(text: Text, height: number): void {
  const needed = text.height()
  if (Math.abs(needed - height) < HAIR) text.lineHeight((text.lineHeight() * (height - HAIR)) / needed)
  text.height(height)
}

export function createText({ text: words = '', letterSpacing, height, ...look }: Look): Text {
  const letters = fitLetters(words, letterSpacing)
  const text = new Text({ perfectDrawEnabled: false, ...look, ...letters, text: markWords(words) })
  if (height !== undefined) setHeight(text, height)
  return text
}

/** A text that nobody has seen in its box yet: its letters get smaller until all of it can be read. */
export function createFittingText({ height, ...look }: Look): Text {
  const text = createText(look)
  if (height === undefined) return text
  // A single line may reach out of its box, with letters as high as they were meant to be.
  const isWhole = () => text.textArr.length === 1 || text.height() < height + HAIR
  const words = text.text().match(WORDS) ?? []
  const longest = Math.max(...words.map(word => text.measureSize(word).width))
  const share = (look.width ?? longest) / longest
  if (share < 1 && share >= LEAST_SHARE) text.fontSize(Math.floor(text.fontSize() * share))
  while (!isWhole() && text.fontSize() > SMALLEST_LETTERS) text.fontSize(text.fontSize() * SHRINK)
  setHeight(text, height)
  return text
}
