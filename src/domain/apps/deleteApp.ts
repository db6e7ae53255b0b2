/*
 * Asks the server first and touches the client only when it answers 0. Then the app leaves the
 * live lists, listeners are told, and its page is left.
 */
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { leaveDeleted } from '#/navigation/leaveDeleted'
import { liveApps } from './liveApps'

/** Deletes one of the user's apps, says how that went and leaves its page. Answers whether the app is gone. */
export async function deleteApp({ id, resource }: Publication): Promise<boolean> {
  try {
    const { code } = await publicationApi.unpublishAndDeleteApp(resource.id)
    // Thrown so that a refusal takes the same way as a lost connection: logged, shown as a toast
    // and answered with `false`.
    if (code !== 0) throw new Error(`The server answered ${code}`)
  } catch (error) {
    logger.error(LogCategory.APP_DETAIL, 'An app could not be deleted', error)
    Toast.error(i18n.get('Common_Delete_Error_Toast'))
    return false
  }
  liveApps.remove(id)
  contentEvents.emit('appDeleted', { shortId: resource.shortId })
  // Names the same page twice, by short id and by publication id.
  await leaveDeleted(
    i18n.get('Common_Delete_Toast'),
    [PopupId.AppDetailPage, { pubId: resource.shortId }],
    [PopupId.AppDetailPage, { pubId: id }],
  )
  return true
}
