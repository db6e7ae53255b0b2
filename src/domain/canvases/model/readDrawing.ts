import { genUniqueId } from '#/domain/forms/model/genUniqueId'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { isRecord } from '#/foundation/state/layOver'
import { textOf, withText } from '#/foundation/util/storedText'
import { type Drawing, ElementName } from './Drawing'

/** A stored drawing. What can't be read stays a text, so that nobody saves over it. */
export function readDrawing(text: string): Drawing | string {
  try {
    const drawing: unknown = JSON.parse(text)
    return isDrawing(drawing) ? withText(tellApart(drawing), text) : text
  } catch {
    return text
  }
}

/** The very same text as long as nothing has changed. */
export const writeDrawing = (drawing: Drawing | string): string =>
  typeof drawing === 'string' ? drawing : textOf(drawing, JSON.stringify)

const isDrawing = (value: unknown): value is Drawing =>
  isRecord(value) &&
  (value.children === undefined || (Array.isArray(value.children) && value.children.every(isElement)))

const isElement = (value: unknown): value is CanvasNode =>
  isDrawing(value) && typeof value.className === 'string' && isRecord(value.attrs)

/** Shapes of templates that were laid twice had the same ids once. Moving one of them moved another. */
function tellApart(drawing: Drawing): Drawing {
  const known = new Set<unknown>()
  const children = drawing.children?.map(element => {
    const { id, name } = element.attrs
    const isShape = !Object.values<unknown>(ElementName).includes(name)
    const isKnown = known.has(id)
    known.add(id)
    return isKnown && isShape ? { ...element, attrs: { ...element.attrs, id: genUniqueId() } } : element
  })
  return known.size === (children?.length ?? 0) ? drawing : { ...drawing, children }
}
