/*
 * Pins, unpins, unpublishes or deletes an app on the server. Each request goes through report,
 * which shows a toast for either outcome and answers with a boolean; the screen is brought up to
 * date only on true. Pinning and unpublishing then await the refresh they were handed, while
 * deleting takes the app out of liveApps and emits an event. Unpublishing and deleting ask for
 * confirmation first.
 */
import { loggingEvent } from '#/analytics/loggingEvent'
import { tracker } from '#/analytics/tracker'
import { liveApps } from '#/domain/apps/liveApps'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { ApiResponse } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import { showConfirm } from '#/ui-kit/feedback/showConfirm'

const APPROVED = 10

/** Pinned apps come first in a profile. */
export const isPinned = ({ resource }: AppCardData): boolean => 'isPin' in resource && resource.isPin === true

/** Says how a request went. Answers whether the server has done it. */
async function report(request: Promise<ApiResponse<unknown>>, done: TextKey): Promise<boolean> {
  // A rejected request is logged and becomes undefined, so it ends in the same branch below as a
  // reply whose code isn't 0.
  const reply = await request.catch((error: unknown) => {
    logger.error(LogCategory.PERSONAL, 'An app could not be changed', error)
    return undefined
  })
  if (reply?.code !== 0) {
    Toast.error(errorText(reply))
    return false
  }
  Toast.success(i18n.get(done))
  return true
}

/** The server keeps two at most: a third takes the place of the oldest. */
export async function switchPin(app: AppCardData, refresh: () => Promise<void>): Promise<void> {
  const isToPin = !isPinned(app)
  // The || puts APPROVED in place of an auditState of 0 as well as a missing one.
  const request = publicationApi.topUpApp(app.resource.id, isToPin, app.auditState || APPROVED)
  const done = isToPin ? 'Personal_AppPin_Toast' : 'Personal_AppUnpin_Toast'
  if (await report(request, done)) await refresh()
}

export function askToUnpublish({ resource }: AppCardData, refresh: () => Promise<void>): void {
  const event = { appid: resource.shortId, app_id: resource.id, object: 'app' }
  void loggingEvent('unpublish_click', event)
  showConfirm({
    title: i18n.get('Unpulish_App_Title'),
    subTitle: i18n.get('Unpulish_App_Descibe'),
    okText: i18n.get('Business_UnPublish_Action'),
    // After a failure neither the success event nor the refresh follows, and report has told the
    // user already.
    onOk: async () => {
      if (!(await report(publicationApi.unPublishAppById(resource.id), 'Common_UnPublish_Success'))) return
      void loggingEvent('unpublish_success', event)
      await refresh()
    },
  })
}

/**
 * The confirm event is sent once the request has ended, even if it failed. The card's own id names
 * the app in liveApps, while the request takes the id of its resource.
 */
export function askToDelete({ id, resource }: AppCardData): void {
  const event = { short_id: resource.shortId, app_id: resource.id, source: 'web' }
  tracker.action.filter_delete_click(event)
  showConfirm({
    title: i18n.get('Delete_App_Title'),
    subTitle: i18n.get('Delete_App_Describe'),
    okText: i18n.get('Common_Delete_Action'),
    onCancel: () => tracker.action.filter_delete_cancel(event),
    onOk: async () => {
      const isDeleted = await report(publicationApi.deleteAppById(resource.id), 'Common_Delete_Toast')
      tracker.action.filter_delete_confirm(event)
      if (!isDeleted) return
      liveApps.remove(id)
      contentEvents.emit('appDeleted', { shortId: resource.shortId })
    },
  })
}
