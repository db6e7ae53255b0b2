import type { CanvasTemplate } from '#/foundation/api/records/workflows'
import type { CanvasSize } from './Drawing'

/** By the id that templates name them with. */
export const CANVAS_SIZES: Record<CanvasTemplate['size'], CanvasSize> = {
  1: { w: 1024, h: 1024 },
  2: { w: 768, h: 1024 },
  3: { w: 576, h: 1024 },
  4: { w: 1024, h: 768 },
  5: { w: 1024, h: 576 },
}
