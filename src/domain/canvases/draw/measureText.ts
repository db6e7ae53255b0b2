import type { CanvasNode } from '#/foundation/api/records/workflows'
import { createText } from './createText'
import { readLook } from './readLook'

/** The room that a text takes where nobody has given it a size. Its letters have to be loaded. */
export const measureText = ({ attrs }: CanvasNode): { width: number; height: number } =>
  createText({ ...readLook(attrs), width: undefined, height: undefined }).size()
