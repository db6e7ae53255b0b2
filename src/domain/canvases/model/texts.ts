import { genUniqueId } from '#/domain/forms/model/genUniqueId'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { i18n } from '#/foundation/i18n/i18n'
import { type CanvasInfo, ElementName } from './Drawing'
import { changeElement } from './elements'
import { pickAttrs } from './pickAttrs'

export const LINE_HEIGHT = 1.2

/** The size of a text that names none: the scene library leaves it out when it writes a drawing. */
export const UNNAMED_FONT_SIZE = 12

/** How new texts look. */
export const LETTERS = {
  fontSize: 60,
  fontStyle: '400',
  fontFamily: 'Inter',
  fill: '#000',
  align: 'left',
  stroke: '#fff',
  strokeWidth: 1,
  strokeEnabled: false,
}

/** A new text, as wide as its words. Whoever adds it measures it and gives it a place. */
export function createTextElement(attrs: CanvasNode['attrs'] = {}): CanvasNode {
  const id = `canvas_text_ordinary_${genUniqueId()}`
  const text = i18n.get('Workflow_NodeDetail_Canvas_NewText')
  const look = { ...LETTERS, lineHeight: LINE_HEIGHT, scaleX: 1, scaleY: 1 }
  return { className: 'Text', attrs: { ...look, ...attrs, id, name: ElementName.Text, text } }
}

/** A text to be written by hand, in place of one that another node gives and with its look. */
export function createTextInstead({ attrs, children = [] }: CanvasNode): CanvasNode {
  const label = children.find(isText)?.attrs ?? {}
  return createTextElement({
    ...pickAttrs(attrs, ['x', 'y', 'rotation', 'skewX', 'skewY']),
    ...pickAttrs(label, Object.keys(LETTERS)),
  })
}

/** What was typed, to the letter, in the place that it took. Without any letters the text leaves the canvas. */
export const changeText = <Info extends CanvasInfo>(
  info: Info,
  id: string,
  text: string,
  place: CanvasNode['attrs'] = {},
): Info =>
  changeElement(info, id, element =>
    text.trim() ? { ...element, attrs: { ...element.attrs, ...place, text } } : undefined,
  )

/** Another look for the letters of a text, or of one that another node gives. */
export function changeLetters(element: CanvasNode, look: CanvasNode['attrs']): CanvasNode {
  if (isText(element)) return { ...element, attrs: { ...element.attrs, ...look } }
  const label = element.children?.find(isText)
  if (!label) return element
  const children = element.children?.map(child => (child === label ? changeLetters(child, look) : child))
  return { ...element, children }
}

const isText = ({ className }: CanvasNode) => className === 'Text'
