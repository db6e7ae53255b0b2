import type { CanvasNode } from '#/foundation/api/records/workflows'
import { createText } from './createText'
import { readLook } from './readLook'

/** The room that a text takes where nobody has given it a size, or only a `width`. Its letters have to be loaded. */
export function measureText({ attrs }: CanvasNode, width?: number): { width: number; height: number } {
  const text = createText({ ...readLook(attrs), width, height: undefined })
  const size = text.size()
  // The library keeps whatever is not given back.
  text.destroy()
  return size
}
