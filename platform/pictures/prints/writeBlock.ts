import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { breakAtSense, breakLines, type Typeface, writeText } from '../letters/writeText'

type Block = {
  x: number
  y: number
  width: number
  height: number
  /** The largest letters that it may have. */
  size: number
  typeface?: Typeface
  weight?: number
  align?: 'start' | 'middle'
  /** Lines that are too long for the box may run on into each other. */
  mayFlow?: boolean
  /** How small letters may get, in parts of those that fit, so that lines of verse stay whole. */
  worth?: number
}

const LINE = 1.16
const SMALLEST = 6
const SMALLER = 0.94
const WORTH = 0.8

/** Writes a text into a box, in the largest letters with which all of it fits. Gives the height that it took. */
export function writeBlock(pen: Pen, text: string, ink: Colour, block: Block): number {
  const { x, y, width, height, typeface = 'poppins', weight = 400, align = 'middle', worth = WORTH } = block
  const breakAt = (size: number) =>
    text.split('\n').flatMap(line => breakLines(line, typeface, width / size, weight))
  const given = text.split('\n').length
  let { size } = block
  while (size > SMALLEST && breakAt(size).length * size * LINE > height) size *= SMALLER
  // Lines of verse stay whole where that costs little.
  let whole = size
  while (whole > size * worth && breakAt(whole).length > given) whole *= SMALLER
  const isWhole = breakAt(whole).length <= given
  if (given > 1 && isWhole) size = whole
  if (given > 1 && !isWhole && block.mayFlow)
    return writeBlock(pen, text.replaceAll('\n', ' '), ink, { ...block, size })
  const lines = text.split('\n').flatMap(line => breakAtSense(line, typeface, width / size, weight))
  const left = align === 'middle' ? x + width / 2 : x
  pen.label(() => {
    for (const [index, line] of lines.entries())
      writeText(pen, line, ink, {
        x: left,
        y: y + size * (0.9 + index * LINE),
        size,
        most: width,
        typeface,
        weight,
        align,
      })
  })
  return lines.length * size * LINE
}
