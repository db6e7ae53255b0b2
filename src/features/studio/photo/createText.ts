import { Text } from 'konva/lib/shapes/Text.js'
import { fitLetters } from '#/domain/canvases/draw/fitLetters'
import type { TextStyle } from './textStyles'

/** What depends on the words, not on the style. */
const fitWords = (words: string, { letterSpacing }: TextStyle) => ({
  text: words,
  ...fitLetters(words, letterSpacing),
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
