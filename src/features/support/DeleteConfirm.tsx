/*
 * Draws a dialog with the caller's title and content above a button to cancel and one to delete.
 * Cancelling pops the popup stack from here, while deleting is left to the caller's `onDelete`.
 */
import type { ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'

export interface DeleteConfirmProps {
  title: ReactNode
  content: ReactNode
  /** Deletes and closes the dialog: it stays open until then. */
  onDelete: () => void
}

/** Asks before something is gone for good. */
export function DeleteConfirm({ title, content, onDelete }: DeleteConfirmProps) {
  // `popStack` gets no id here, so the dialog is not tied to one popup and needn't know under
  // which it was opened.
  return (
    <DialogContent
      title={title}
      actions={
        <>
          <Button type="function" size="large" onClick={() => popStack()}>
            {i18n.get('PostDetails_More_DeletePopup_Cancel_Button')}
          </Button>
          <Button type="danger" size="large" onClick={onDelete}>
            {i18n.get('PostDetails_More_DeletePopup_Delete_Button')}
          </Button>
        </>
      }
    >
      {content}
    </DialogContent>
  )
}
