import { changeLetters } from '#/domain/canvases/model/texts'
import type { CanvasNode } from '#/foundation/api/records/workflows'

export type ChangeElement = (update: (element: CanvasNode) => CanvasNode, as: 'live' | 'step') => void

const isText = ({ className }: CanvasNode) => className === 'Text'

/** What people see of an element: of a text that another node gives, its letters. */
export const lookOf = (element: CanvasNode): CanvasNode['attrs'] =>
  (element.children?.find(isText) ?? element).attrs

export const changeLook = (element: CanvasNode, look: CanvasNode['attrs']): CanvasNode =>
  element.children ? changeLetters(element, look) : { ...element, attrs: { ...element.attrs, ...look } }
