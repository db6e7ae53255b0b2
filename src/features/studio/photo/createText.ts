import { Text } from 'konva/lib/shapes/Text.js'
import type { TextStyle } from './textStyles'

/** Letters that join, or stand on each other: apart from one another they can't be read. */
const JOINED = /[\u0590-\u08ff\u0900-\u0d7f\u0e00-\u0eff\ufb50-\ufdff\ufe70-\ufeff]/
const RIGHT_TO_LEFT = /[\u0590-\u08ff\ufb50-\ufdff\ufe70-\ufeff]/

/** What depends on the words, not on the style. */
const fitWords = (words: string, { letterSpacing }: TextStyle) => ({
  text: words,
  letterSpacing: JOINED.test(words) ? 0 : letterSpacing,
  direction: RIGHT_TO_LEFT.test(words) ? 'rtl' : 'ltr',
})

/** A line of text that turns and grows about its middle. */
export function createText(words: string, style: TextStyle): Text {
  const text = new Text({ name: 'text', perfectDrawEnabled: false, ...style, ...fitWords(words, style) })
  centre(text)
  return text
}

export function changeWords(text: Text, words: string, style: TextStyle): void {
  text.setAttrs(fitWords(words, style))
  centre(text)
}

const centre = (text: Text) => text.offset({ x: text.width() / 2, y: text.height() / 2 })
