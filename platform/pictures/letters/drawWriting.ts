import sharp from 'sharp'
import { Pen } from '../kit/Pen'
import { breakLines, measureText, type Typeface, writeText } from './writeText'

/** A word that is to stand in a picture, or to be hidden in it. */
export type Writing = { text: string; family: string; isHidden: boolean }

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

/** The word in black on white, as large as it goes, as the editor of the app page draws it. */
export function drawWriting({ text, family }: Writing, width: number, height: number): Promise<Buffer> {
  const typeface = TYPEFACES[family] ?? 'fredoka-one'
  const pen = new Pen(1, width, height)
  pen.cover('#ffffff')
  const lines = text.length > MOST_LETTERS ? breakLines(text, typeface, 5) : [text]
  const longest = Math.max(...lines.map(line => measureText(line, typeface)))
  const size = Math.min((width * 0.86) / longest, (height * 0.5) / lines.length)
  for (const [index, line] of lines.entries())
    writeText(pen, line, '#000000', {
      x: width / 2,
      y: height / 2 + size * (0.35 + (index - (lines.length - 1) / 2) * LINE),
      size,
      typeface,
    })
  return sharp(pen.svg('all', width, height))
    .png()
    .toBuffer()
}
