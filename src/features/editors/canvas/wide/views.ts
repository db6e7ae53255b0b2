import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/navigation/screenRow'

export const canvasWideViews: WideViews = {
  [PopupId.CanvasTemplates]: { as: 'sheet' },
}
