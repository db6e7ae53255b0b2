/*
 * Renders a dialog with two buttons and carries out the choice. Both paths first take the dialog
 * off the popup stack. Cancelling then only records an event, while confirming deletes the app in
 * between.
 */
import { tracker } from '#/analytics/tracker'
import { deleteApp } from '#/domain/apps/deleteApp'
import type { Publication } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'

const close = () => popStack(PopupId.AppDeleteConfirmPopup)

/** Asks whether the user's app is really to go. */
export function AppDeleteConfirmPopup({ appData }: { appData: Publication }) {
  // Renamed to the keys the tracking events use; both outcomes send the same payload.
  const { id: app_id, shortId: short_id } = appData.resource
  const event = { short_id, app_id, source: 'mobile' }

  function cancel() {
    void close()
    tracker.action.filter_delete_cancel(event)
  }

  async function confirm() {
    // The order matters: deletion starts once the pop has settled, and the event follows last, so
    // it is not sent if deleteApp rejects.
    await close()
    await deleteApp(appData)
    tracker.action.filter_delete_confirm(event)
  }

  return (
    <DialogContent
      title={i18n.get('Management_Delete_Text1')}
      actions={
        <>
          <Button type="function" size="large" onClick={cancel}>
            {i18n.get('PostDetails_More_DeletePopup_Cancel_Button')}
          </Button>
          <Button type="danger" size="large" onClick={confirm}>
            {i18n.get('PostDetails_More_DeletePopup_Delete_Button')}
          </Button>
        </>
      }
    >
      {i18n.get('Management_Delete_Text2')}
    </DialogContent>
  )
}
