import sharp from 'sharp'
import { Pen } from '../kit/Pen'
import { breakLines, measureText, type Typeface, writeText } from './writeText'

/** A word that is to stand in a picture, or to be hidden in it. */
export type Writing = {
  text: string
  family: string
  isHidden: boolean
  /** Where its middle stands, from the top in parts of the height, and how much it is turned, in radians. */
  height?: number
  turn?: number
}

const TYPEFACES: Record<string, Typeface> = {
  'Berkshire Swash': 'berkshire-swash',
  'Comic Neue': 'comic-neue',
  'Fredoka One': 'fredoka-one',
  Kalam: 'kalam',
  Limelight: 'limelight',
  Lobster: 'lobster',
  Staatliches: 'staatliches',
  'Yeseva One': 'yeseva-one',
}
const LINE = 0.94
const MOST_LETTERS = 9

/** The word in black on white, as large as it goes, where the editor of the app page has it. */
export function drawWriting(writing: Writing, width: number, height: number): Promise<Buffer> {
  const { text, family, height: middle = 0.5, turn = 0 } = writing
  const typeface = TYPEFACES[family] ?? 'fredoka-one'
  const pen = new Pen(1, width, height)
  pen.cover('#ffffff')
  // Low down there is room for one line only.
  const lines = text.length > MOST_LETTERS && middle < 0.7 ? breakLines(text, typeface, 5) : [text]
  const longest = Math.max(...lines.map(line => measureText(line, typeface)))
  const size = Math.min((width * 0.86) / longest, (height * 0.5) / lines.length)
  for (const [index, line] of lines.entries())
    writeText(pen, line, '#000000', {
      turn: (turn * 180) / Math.PI,
      x: width / 2,
      y: height * middle + size * (0.35 + (index - (lines.length - 1) / 2) * LINE),
      size,
      typeface,
    })
  return sharp(pen.svg('all', width, height))
    .png()
    .toBuffer()
}
