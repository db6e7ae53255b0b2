export const COVER = { width: 1200, height: 630 }
/** Between the two halves a black seam stays free. */
const HALF = { width: 599, height: COVER.height }
const ROW = HALF.height / 2
const COLUMN = HALF.width / 2
const MAX_LINES = 3
const ELLIPSIS = '...'

export interface Box {
  x: number
  y: number
  width: number
  height: number
}

export const RESULT_BOX: Box = { x: COVER.width - HALF.width, y: 0, ...HALF }

const cell = (x: number, y: number, width: number, height: number): Box => ({ x, y, width, height })
const QUARTERS = [
  cell(0, 0, COLUMN, ROW),
  cell(COLUMN, 0, COLUMN, ROW),
  cell(0, ROW, COLUMN, ROW),
  cell(COLUMN, ROW, COLUMN, ROW),
]
const TOP = cell(0, 0, HALF.width, ROW)
/** Where one to four inputs lie in the left half. */
const INPUT_BOXES = [[cell(0, 0, HALF.width, HALF.height)], [TOP, cell(0, ROW, HALF.width, ROW)]]

export function placeInputs(count: number): Box[] {
  if (count === 3) return [TOP, ...QUARTERS.slice(2)]
  return INPUT_BOXES[count - 1] ?? QUARTERS
}

/** Of a tall picture more goes below than above: that is where faces are. */
const SPARE_ABOVE = 0.2

/** What is to be seen of a picture that fills a box without being stretched. */
export function cropToFill(picture: { width: number; height: number }, box: Box): Box {
  const ratio = box.width / box.height
  const width = Math.min(picture.width, picture.height * ratio)
  const height = Math.min(picture.height, picture.width / ratio)
  return { x: (picture.width - width) / 2, y: (picture.height - height) * SPARE_ABOVE, width, height }
}

/** Breaks a text anywhere, also where a language knows no blanks. What is too much ends in dots. */
export function wrapText(text: string, maxWidth: number, measure: (line: string) => number): string[] {
  const lines: string[] = []
  let line = ''
  for (const character of text) {
    if (!line && character === ' ') continue
    if (line && measure(line + character) > maxWidth) {
      if (lines.push(line) === MAX_LINES) return [...lines.slice(0, -1), shorten(line, maxWidth, measure)]
      line = ''
    }
    line += character
  }
  return line ? [...lines, line] : lines
}

function shorten(line: string, maxWidth: number, measure: (line: string) => number): string {
  const characters = [...line]
  while (characters.length > 1 && measure(characters.join('') + ELLIPSIS) > maxWidth) characters.pop()
  return characters.join('') + ELLIPSIS
}
