import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    /** Ready-made layouts. `use` gets the content of the one that was chosen, for the canvas that is being edited. */
    [PopupId.CanvasTemplates]: { use: (content?: string) => void }
  }
}

export const canvasScreens: ScreenRows = {
  [PopupId.CanvasTemplates]: { isWideOnly: true },
}
