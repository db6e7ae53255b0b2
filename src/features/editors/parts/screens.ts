import type { FormDraft } from '#/domain/build/form/formDraft'
import type { WorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    /** The cover, the title and the post of the app that is open in the editor. */
    [PopupId.PublishApp]: { draft: FormDraft | WorkflowDraft }
  }
}

/** What the editors share. */
export const editorPartScreens: ScreenRows = {
  [PopupId.PublishApp]: { isWideOnly: true },
}
