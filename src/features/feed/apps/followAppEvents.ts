/*
 * Turns content events into changes of one list store. Handlers read the store when an event
 * arrives, so they work on the list as it is then. Changes to a single app mostly go through
 * change, which looks the app up and patches it. Label and address handling applies to the top
 * feed alone.
 */
import type { StoreApi } from 'zustand'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { trackAppLockReason } from '#/domain/apps/trackAppLockReason'
import { withLike } from '#/domain/apps/withLike'
import type { Id, ShortId } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { replaceUrl } from '#/foundation/i18n/localeNavigation'
import type { AppListState } from './AppListState'

/** What `origin` says of comments on apps; others belong to posts. */
const APP_COMMENT = 11

/** Keeps the listed apps in step with what happens to them on other screens; the result ends that. */
export function followAppEvents(store: StoreApi<AppListState>): () => void {
  // The patch is made from the listed app, so makePatch does not run for an app that is not in the
  // list.
  function change(pubId: Id, makePatch: (app: AppCardData) => Partial<AppCardData>): void {
    const { getItemById, updateItemById } = store.getState()
    const app = getItemById(pubId)
    if (app) updateItemById(pubId, makePatch(app))
  }

  function followLike({ appId, isLiked, from }: { appId: Id; isLiked: boolean; from?: string }) {
    // Likes that come from 'appList' are passed over; those without a source are applied.
    if (from !== 'appList') change(appId, app => withLike(app, isLiked))
  }
  function countComment({ relatedResourceId, origin }: { relatedResourceId: Id; origin?: string }) {
    const { getItemById, incCommentTotalNum } = store.getState()
    // An event without origin counts as an app comment, and '11' as text matches too.
    if (origin !== undefined && Number(origin) !== APP_COMMENT) return
    // A count of 0 is raised, an unknown one stays unknown.
    if (getItemById(relatedResourceId)?.commentTotalNum !== undefined) incCommentTotalNum(relatedResourceId)
  }
  function discountComments({ relatedResourceId, countdown }: { relatedResourceId: Id; countdown: number }) {
    // Never falls below zero: 3 comments less 5 give 0. A count that is 0 or unknown gets an empty
    // patch.
    change(relatedResourceId, ({ commentTotalNum }) =>
      commentTotalNum ? { commentTotalNum: Math.max(0, commentTotalNum - countdown) } : {},
    )
  }
  function countRuns({ id, count }: { id: Id; count: number }) {
    store.getState().incGenerateTotalNum(id, count)
  }
  function countDownloads({ id, count }: { id: Id; count: number }) {
    // Missing totals count as 0. With 4 downloads and a count of 1, both the tracker and the patch
    // get 5.
    change(id, ({ generateTotal = 0, downloadTotal = 0 }) => {
      trackAppLockReason(id, generateTotal, downloadTotal + count)
      return { downloadTotal: downloadTotal + count }
    })
  }
  function removeApp({ shortId }: { shortId: ShortId }) {
    const { list, updateAppLists } = store.getState()
    // Compares the short id on the resource, since the event does not carry the app's id.
    updateAppLists({ list: list.filter(({ resource }) => resource.shortId !== shortId) })
  }
  function followLabel({ type, id }: { type: string; id: Id }) {
    if (type === 'app' && store.getState().isTop) store.getState().setLabelId(id)
  }
  /** Whoever has published a remix finds the feed under its own address again. */
  function restoreAddress() {
    const { isTop, filters } = store.getState()
    if (!isTop) return
    // Label 2005 gives /?labelId=2005, no label gives /. The query is fixed now, but the address
    // is written after the running handlers are done.
    const query = filters.labelId && `?labelId=${encodeURIComponent(filters.labelId)}`
    setTimeout(() => replaceUrl(null, '', `/${query}`))
  }

  contentEvents.on('appLiked', followLike)
  contentEvents.on('commentAdded', countComment)
  contentEvents.on('commentDeleted', discountComments)
  contentEvents.on('appRun', countRuns)
  contentEvents.on('appDownloaded', countDownloads)
  contentEvents.on('appDeleted', removeApp)
  contentEvents.on('labelChosen', followLabel)
  contentEvents.on('appPublished', restoreAddress)
  // Off needs the same function objects that on was given, which is why the handlers are named.
  return () => {
    contentEvents.off('appLiked', followLike)
    contentEvents.off('commentAdded', countComment)
    contentEvents.off('commentDeleted', discountComments)
    contentEvents.off('appRun', countRuns)
    contentEvents.off('appDownloaded', countDownloads)
    contentEvents.off('appDeleted', removeApp)
    contentEvents.off('labelChosen', followLabel)
    contentEvents.off('appPublished', restoreAddress)
  }
}
