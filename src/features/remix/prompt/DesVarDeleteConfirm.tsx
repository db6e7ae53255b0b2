/*
 * Asks before an input is removed from a prompt, and reports the answer. Cancelling closes this
 * dialog alone, while confirming runs the caller's onRemove and then closes the settings of that
 * input as well, since they have nothing left to edit.
 */
import { tracker } from '#/analytics/tracker'
import type { ApplicationId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'

export interface DesVarDeleteConfirmProps {
  /** Of the open app. */
  appId: ApplicationId
  onRemove: () => void
}

const close = () => popStack(PopupId.DesVarDeleteConfirm)

/** Asks whether an input of a prompt is to become plain words. */
export function DesVarDeleteConfirm({ appId: app_id, onRemove }: DesVarDeleteConfirmProps) {
  function cancel() {
    tracker.action.remove_input_cancel_click({ app_id })
    void close()
  }

  function remove() {
    // The removal comes before both closings, so the sheet that handed over the callback is still
    // open when it runs.
    onRemove()
    tracker.action.remove_input_confirm_click({ app_id })
    void close()
    void popStack(PopupId.DescriptionCheckPopup)
  }

  return (
    <DialogContent
      title={i18n.get('Remix_Describe_Remove_Question')}
      actions={
        <>
          <Button type="function" size="large" onClick={cancel}>
            {i18n.get('Common_Cancel_Action')}
          </Button>
          <Button type="danger" size="large" onClick={remove}>
            {i18n.get('Remix_Describe_Remove')}
          </Button>
        </>
      }
    >
      {i18n.get('Remix_Describe_Confirm')}
    </DialogContent>
  )
}
