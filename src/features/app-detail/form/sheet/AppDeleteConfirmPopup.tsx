import { tracker } from '#/analytics/tracker'
import { liveApps } from '#/domain/apps/liveApps'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { loadPage } from '#/navigation/history/historySync'
import { hasStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import { toastTexts } from '#/ui-kit/feedback/toastTexts'

const close = () => popStack(PopupId.AppDeleteConfirmPopup)

/** Asks whether the user's app is really to go. */
export function AppDeleteConfirmPopup({ appData }: { appData: Publication }) {
  const { id: app_id, shortId: short_id } = appData.resource
  const event = { short_id, app_id, source: 'mobile' }

  function cancel() {
    void close()
    tracker.action.filter_delete_cancel(event)
  }

  async function confirm() {
    await close()
    await deleteApp(appData)
    tracker.action.filter_delete_confirm(event)
  }

  return (
    <DialogContent
      title={i18n.get('Management_Delete_Text1')}
      actions={
        <>
          <Button type="function" size="large" block onClick={cancel}>
            {i18n.get('PostDetails_More_DeletePopup_Cancel_Button')}
          </Button>
          <Button type="danger" size="large" block onClick={confirm}>
            {i18n.get('PostDetails_More_DeletePopup_Delete_Button')}
          </Button>
        </>
      }
    >
      {i18n.get('Management_Delete_Text2')}
    </DialogContent>
  )
}

/** Lists let go of the app only when the server has. */
async function deleteApp({ id, resource }: Publication) {
  try {
    const { code } = await publicationApi.unpublishAndDeleteApp(resource.id)
    if (code !== 0) throw new Error(`The server answered ${code}`)
  } catch (error) {
    logger.error(LogCategory.APP_DETAIL, 'An app could not be deleted', error)
    Toast.error(toastTexts.Common_Delete_Error_Toast())
    return
  }
  liveApps.remove(id)
  contentEvents.emit('appDeleted', { shortId: resource.shortId })
  if (hasStack()) void popStack()
  else void loadPage('/')
  Toast.success(toastTexts.Common_Delete_Toast())
}
