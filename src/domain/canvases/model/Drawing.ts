import type { CanvasNode } from '#/foundation/api/records/workflows'

export interface CanvasInfo {
  size: CanvasSize
  /** The stored text if it can't be read: it stays as it is. */
  drawing: Drawing | string
}

export type CanvasSize = { w: number; h: number }

/** A layer with the artboard and, from the bottom up, what lies on it. Nothing until something is drawn. */
export type Drawing = Partial<CanvasNode>

/** What pictures, texts, and what other nodes give in their place, are called in a drawing. All others are shapes. */
export const ElementName = { Image: 'image', LinkImage: '3020', Text: 'text', LinkText: '3010' } as const
