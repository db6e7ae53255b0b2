import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    /** The cover, the title and the post of the app that is open in the editor. */
    [PopupId.PublishApp]: { type: 'form' | 'workflow' }
  }
}

/** What the editors share. */
export const editorPartScreens: ScreenRows = {
  [PopupId.PublishApp]: { isWideOnly: true },
}
