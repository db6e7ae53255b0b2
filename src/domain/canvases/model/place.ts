import type { CanvasSize } from './Drawing'
import type { Box } from './snap'

const GAP = 16

/** Where the canvas lies in a view of this size: as large as it can be, in the middle. */
export function fitCanvas({ w, h }: CanvasSize, view: Pick<Box, 'width' | 'height'>) {
  const scale = Math.min((view.width - 2 * GAP) / w, (view.height - 2 * GAP) / h)
  return { x: (view.width - w * scale) / 2, y: (view.height - h * scale) / 2, scale }
}

/** Where something of this size lies in the middle of the canvas. */
export const centerPosition = ({ width, height }: Pick<Box, 'width' | 'height'>, { w, h }: CanvasSize) => ({
  x: (w - width) / 2,
  y: (h - height) / 2,
})
