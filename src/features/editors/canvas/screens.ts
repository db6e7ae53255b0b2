import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    /** Ready-made layouts for the canvas that is being edited. */
    [PopupId.CanvasTemplates]: object
  }
}

export const canvasScreens: ScreenRows = {
  [PopupId.CanvasTemplates]: { isWideOnly: true },
}
