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

/** The canvas on a ground of another colour. */
export function paintArtboard<Info extends CanvasInfo>(info: Info, fill: string): Info {
  return changeArtboard(info, { fill })
}

/** The canvas in another size. All that lies on it stays in its place, also what is outside now. */
export function resizeCanvas<Info extends CanvasInfo>(info: Info, size: CanvasSize): Info {
  if (typeof info.drawing === 'string') return info
  const resized = { ...info, size }
  return artboardOf(info.drawing) ? changeArtboard(resized, { width: size.w, height: size.h }) : resized
}

/** Undo may bring back a drawing from before the canvas had its size. */
export function fitArtboard<Info extends CanvasInfo>(info: Info): Info {
  const { drawing, size } = info
  const artboard = typeof drawing === 'string' ? undefined : artboardOf(drawing)
  const isFitting = !artboard || (artboard.attrs.width === size.w && artboard.attrs.height === size.h)
  return isFitting ? info : changeArtboard(info, { width: size.w, height: size.h })
}

function changeArtboard<Info extends CanvasInfo>(info: Info, attrs: CanvasNode['attrs']): Info {
  if (typeof info.drawing === 'string') return info
  const layer = info.drawing.className ? info.drawing : createDrawing(info.size)
  const artboard = artboardOf(layer) ?? createArtboard(info.size)
  const changed = { ...artboard, attrs: { ...artboard.attrs, ...attrs } }
  return { ...info, drawing: { ...layer, children: [changed, ...elementsOf(layer)] } }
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

const createDrawing = (size: CanvasSize): Drawing => ({
  className: 'Layer',
  attrs: { ...PLAIN, name: 'Vindral:main:layer' },
  children: [createArtboard(size)],
})

const createArtboard = ({ w, h }: CanvasSize): CanvasNode => ({
  className: 'Rect',
  attrs: { ...PLAIN, name: ARTBOARD, id: ARTBOARD, width: w, height: h, fill: '#FFFFFF' },
})
