import type { CanvasNode } from '#/foundation/api/records/workflows'
import type { CanvasInfo, CanvasSize, Drawing } from './Drawing'

const ARTBOARD = 'Vindral:background:rect'
const PLAIN = { x: 0, y: 0, scaleX: 1, scaleY: 1 }

/** The coloured ground of a drawing. Another one that came with a template is an element like others. */
export const artboardOf = ({ children = [] }: Drawing): CanvasNode | undefined =>
  children[0]?.attrs.id === ARTBOARD ? children[0] : undefined

/** All that lies on the artboard, from the bottom up. */
export function elementsOf(drawing: Drawing): CanvasNode[] {
  const { children = [] } = drawing
  return artboardOf(drawing) ? children.slice(1) : children
}

/** The canvas with other elements. The first ones bring an artboard with them. */
export function withElements<Info extends CanvasInfo>(info: Info, elements: CanvasNode[]): Info {
  const { drawing, size } = info
  if (typeof drawing === 'string') return info
  const layer = drawing.className ? drawing : createDrawing(size)
  const artboard = artboardOf(layer)
  return { ...info, drawing: { ...layer, children: artboard ? [artboard, ...elements] : elements } }
}

/** The canvas with another element in place of this one, or without it. */
export function changeElement<Info extends CanvasInfo>(
  info: Info,
  id: string,
  change: (element: CanvasNode) => CanvasNode | undefined,
): Info {
  if (typeof info.drawing === 'string') return info
  const elements = elementsOf(info.drawing)
  const changed = elements.flatMap(element => (element.attrs.id === id ? (change(element) ?? []) : element))
  const isSame = changed.length === elements.length && changed.every((one, index) => one === elements[index])
  return isSame ? info : withElements(info, changed)
}

function createDrawing({ w, h }: CanvasSize): Drawing {
  const look = { name: ARTBOARD, id: ARTBOARD, width: w, height: h, fill: '#FFFFFF' }
  return {
    className: 'Layer',
    attrs: { ...PLAIN, name: 'Vindral:main:layer' },
    children: [{ className: 'Rect', attrs: { ...PLAIN, ...look } }],
  }
}
