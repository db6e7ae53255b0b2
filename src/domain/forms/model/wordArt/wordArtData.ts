import { i18n } from '#/foundation/i18n/i18n'
import { parseJson } from '#/foundation/util/parseJson'
import { type Area, FRAME } from './wordArtGeometry'

/** One text of word art, as it is stored. Lengths are pixels of the square frame that it is placed in. */
export type WordArtData = {
  elementType: 'text'
  /** Of the text's box: its widest line, and one font size for each line. */
  width: number
  height: number
  text: string
  fontFamily: string
  fontSize: number
  fill: string
  /** Corner of the box before it is turned. */
  x: number
  y: number
  /** Radians about the middle of the box, clockwise. */
  angle: number
  // Kept for older clients; nothing is drawn by them.
  stroke: string
  lineHeight: number
  letterSpace: number
  scale: [number, number]
}

/** Of the picture's width. */
const WIDEST = 0.92

const NEW_TEXT: WordArtData = {
  elementType: 'text',
  width: 0,
  height: 0,
  text: '',
  fontFamily: 'Inter',
  fontSize: 32,
  fill: '#000',
  x: 0,
  y: 0,
  angle: 0,
  stroke: '#000',
  lineHeight: 12,
  letterSpace: 1,
  scale: [1, 1],
}

let context: CanvasRenderingContext2D | null | undefined

/** Width of the widest line. */
function measureTextWidth(text: string, fontSize: number, fontFamily: string) {
  context ??= document.createElement('canvas').getContext('2d')
  if (!context) return 0
  context.font = fontOf({ fontSize, fontFamily })
  return Math.max(...text.split('\n').map(line => context?.measureText(line).width ?? 0))
}

export const fontOf = ({ fontSize, fontFamily }: Pick<WordArtData, 'fontSize' | 'fontFamily'>) =>
  `${fontSize}px "${fontFamily}"`

/** Changes a text; its box follows text and font. */
export function changeWordArt(data: WordArtData, patch: Partial<WordArtData>): WordArtData {
  const changed = { ...data, ...patch }
  const { text, fontSize, fontFamily } = changed
  const height = fontSize * text.split('\n').length
  return { ...changed, width: measureTextWidth(text, fontSize, fontFamily), height }
}

/** A new text that is too long for the picture would lose letters: it gets smaller and stands in the middle. */
export function fitWordArt(data: WordArtData, area: Area): WordArtData {
  const room = area.width * WIDEST
  if (data.width <= room) return data
  const fitted = changeWordArt(data, { fontSize: (data.fontSize * room) / data.width })
  return { ...fitted, x: (FRAME - fitted.width) / 2 }
}

/** What is stored in a shape that a text can have; the rest stays as in a new one. */
function readStored(canvasInfo: string): Partial<WordArtData> {
  const stored = (canvasInfo && parseJson<object>(canvasInfo)) || {}
  const kinds = new Map(Object.entries(NEW_TEXT).map(([key, value]) => [key, typeof value]))
  return Object.fromEntries(Object.entries(stored).filter(([key, value]) => kinds.get(key) === typeof value))
}

/** The text that a form item holds; a new one, or one without a place, stands in the middle. */
export function readWordArt(canvasInfo: string, text: string): WordArtData {
  const stored = readStored(canvasInfo)
  const shown = stored.text || text || i18n.get('Build_BuildPage_EnterTex_PlaceHoldert')
  const data = changeWordArt(NEW_TEXT, { ...stored, text: shown })
  const { x = (FRAME - data.width) / 2, y = (FRAME - data.height) / 2 } = stored
  return { ...data, x, y }
}
