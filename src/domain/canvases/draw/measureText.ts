import type { CanvasNode } from '#/foundation/api/records/workflows'
import { LETTERS } from '../model/texts'
import { createText } from './createText'
import { OTHER_LETTERS } from './fitLetters'
import { readLook } from './readLook'

/** The room that a text takes where nobody has given it a size, or only a `width`. Its letters have to be loaded. */
export function measureText({ attrs }: CanvasNode, width?: number): { width: number; height: number } {
  const look = readLook(attrs)
  const fontFamily = `${look.fontFamily ?? LETTERS.fontFamily}, ${OTHER_LETTERS}`
  const text = createText({ ...look, fontFamily, width, height: undefined })
  const size = text.size()
  // The library keeps whatever is not given back.
  text.destroy()
  return size
}
