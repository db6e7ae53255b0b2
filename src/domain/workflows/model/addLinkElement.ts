/*
 * Puts a link into a canvas drawing, either new in the middle or in place of an element that is
 * already there. The old element, if one is found, hands its size and look to the builder for the
 * link's type, which makes a group of a rectangle and a text. The group then gets its position and
 * goes into a copy of the drawing. Its text stays empty here: drawLinks writes the label from the
 * source.
 */
import type { CanvasInfo } from '#/domain/canvases/model/Drawing'
import { elementsOf, withElements } from '#/domain/canvases/model/elements'
import { pickAttrs } from '#/domain/canvases/model/pickAttrs'
import { LETTERS, LINE_HEIGHT } from '#/domain/canvases/model/texts'
import { genUniqueId } from '#/domain/forms/model/genUniqueId'
import type { CanvasNode, FlowPort } from '#/foundation/api/records/workflows'
import { PortType } from './nodeTypes'

const SIDE = 300
/** How wide letters are at most, beside the size of the font: a name that is cut says nothing. Marks stand on others. */
const LETTER_WIDTHS: [RegExp, number][] = [
  [/\p{M}/u, 0],
  [/[\p{sc=Han}\p{sc=Hira}\p{sc=Kana}\p{sc=Hang}ー\uff00-\uff60]/u, 1],
  [/[MWmwЖШЩЮжшщю]/u, 0.95],
  [/[\p{Lu}\p{sc=Cyrl}]/u, 0.77],
  [/[fijlrt\s\p{P}]/u, 0.38],
]
const USUAL_WIDTH = 0.63

interface NewLink {
  id: string
  type: FlowPort['type']
  /** What it stands for. A text gets room for as much. */
  title: string
  /** The picture or text whose place it takes, with its look. Else it comes to the middle, above all others. */
  insteadOf?: string
}

type Attrs = CanvasNode['attrs']

export const createLinkId = (type: FlowPort['type']) =>
  `canvas_${type === PortType.Image ? 'image' : 'text'}_link_${genUniqueId()}`

/** The drawing with one more link. It shows its source once a line leads to it. */
export function addLinkElement(info: CanvasInfo, link: NewLink): CanvasInfo {
  const { size, drawing } = info
  if (typeof drawing === 'string') return info
  const elements = elementsOf(drawing)
  const old = elements.find(({ attrs }) => attrs.id === link.insteadOf)
  const create = link.type === PortType.Image ? createImageLink : createTextLink
  const element = create(link, old?.attrs ?? {})
  const { width, height } = element.attrs as { width: number; height: number }
  const place = old
    ? pickAttrs(old.attrs, ['x', 'y', 'rotation', 'skewX', 'skewY'])
    : { x: (size.w - width) / 2, y: (size.h - height) / 2 }
  const placed = { ...element, attrs: { ...element.attrs, ...place } }
  // A replacement keeps its index, and so its layer and its turn among the inputs, which
  // canvasPorts reads in the order of the children.
  return withElements(
    info,
    old ? elements.map(element => (element === old ? placed : element)) : [...elements, placed],
  )
}

function createImageLink({ id }: NewLink, old: Attrs): CanvasNode {
  const { cornerRadius = 0, mode = 'fill' } = old
  const box = { ...sizeOf(old, { width: SIDE, height: SIDE }), scaleX: 1, scaleY: 1, cornerRadius }
  const words = { align: 'center', verticalAlign: 'middle', fontFamily: 'Inter', fontSize: 24 }
  return createGroup(
    { id, name: '3020', ...box, mode },
    { ...box, fillPatternRepeat: 'no-repeat', mode },
    { ...box, ...words, listening: false },
  )
}

function createTextLink({ id, title }: NewLink, old: Attrs): CanvasNode {
  const letters = { ...LETTERS, ...pickAttrs(old, [...Object.keys(LETTERS), 'textDecoration']) }
  const fontSize = Number(letters.fontSize)
  // Used where the old element gives no size. "Wif" at font size 20 comes to (0.95 + 0.38 + 0.38)
  // × 20 = 34.2, rounded up to 35.
  const natural = { width: Math.ceil(guessWidth(title) * fontSize), height: fontSize * LINE_HEIGHT }
  const box = { ...sizeOf(old, natural), scaleX: 1, scaleY: 1 }
  return createGroup(
    { id, name: '3010', ...box },
    { ...box, cornerRadius: 5 },
    { ...box, ...letters, name: 'text', lineHeight: LINE_HEIGHT, verticalAlign: 'middle' },
  )
}

/**
 * The first kind that matches counts, so W gets 0.95 before the rule for capitals could give it
 * 0.77. `??` keeps the 0 of a combining mark, which `||` would turn into the usual width.
 */
const guessWidth = (words: string) =>
  Array.from(words).reduce(
    (sum, letter) => sum + (LETTER_WIDTHS.find(([kind]) => kind.test(letter))?.[1] ?? USUAL_WIDTH),
    0,
  )

/**
 * Scale is folded into the size, because the builders set both scales back to 1: a width of 200 at
 * scaleX 0.5 becomes 100. A missing size gives NaN and an empty one 0, and both fall back to the
 * natural size.
 */
function sizeOf(
  { width, height, scaleX = 1, scaleY = 1 }: Attrs,
  natural: { width: number; height: number },
) {
  return {
    width: Number(width) * Number(scaleX) || natural.width,
    height: Number(height) * Number(scaleY) || natural.height,
  }
}

/**
 * The ids come after the spread, so neither child can take over one from its attributes. drawLinks
 * tells the two apart by className.
 */
const createGroup = (attrs: Attrs, backdrop: Attrs, label: Attrs): CanvasNode => ({
  className: 'Group',
  attrs,
  children: [
    { className: 'Rect', attrs: { x: 0, y: 0, ...backdrop, id: genUniqueId() } },
    { className: 'Text', attrs: { x: 0, y: 0, ...label, id: genUniqueId(), text: '' } },
  ],
})
