/*
 * Subscribes a detail store to content events about follows, comments, runs and downloads. Each
 * handler reads the store at the moment of the event, so one subscription keeps working when the
 * store moves on to another app, and events about other apps are ignored. The caller has to run
 * the returned function, or the handlers stay registered and keep the store alive.
 */
import type { StoreApi } from 'zustand'
import type { Id } from '#/foundation/api/records/common'
import type { FollowType } from '#/foundation/api/records/people'
import { contentEvents } from '#/foundation/events/contentEvents'
import type { AppDetailState } from './AppDetailState'

/** Keeps the shown app in step with what happens to it elsewhere; the result ends that. */
export function followAppEvents(store: StoreApi<AppDetailState>): () => void {
  const isShown = (id: Id) => store.getState().appDetail?.id === id

  function changeFollow({ followId, followType }: { followId: Id; followType: FollowType }) {
    const { appDetail } = store.getState()
    // A follow event may name either the app itself or its maker, so both ids are accepted.
    if (!appDetail || (followId !== appDetail.id && followId !== appDetail.user?.userId)) return
    store.setState({ appDetail: { ...appDetail, user: { ...appDetail.user, followType } } })
  }
  function countComment({ relatedResourceId }: { relatedResourceId: Id }) {
    const { appDetail, incCommentTotalNum } = store.getState()
    // An `undefined` total means no count to keep, and it stays that way; a total of 0 does go up
    // to 1.
    if (isShown(relatedResourceId) && appDetail?.commentTotalNum !== undefined) incCommentTotalNum()
  }
  function discountComment({ relatedResourceId }: { relatedResourceId: Id }) {
    const { appDetail, incCommentTotalNum } = store.getState()
    // Being a truthiness test, this also skips 0, so the total cannot fall below zero.
    if (isShown(relatedResourceId) && appDetail?.commentTotalNum) incCommentTotalNum(-1)
  }
  function countRuns({ id, count }: { id: Id; count: number }) {
    if (isShown(id)) store.getState().incGenerateTotal(count)
  }
  function countDownloads({ id, count }: { id: Id; count: number }) {
    if (isShown(id)) store.getState().incDownloadTotal(count)
  }

  contentEvents.on('followChanged', changeFollow)
  contentEvents.on('commentAdded', countComment)
  contentEvents.on('commentDeleted', discountComment)
  contentEvents.on('appRun', countRuns)
  contentEvents.on('appDownloaded', countDownloads)
  return () => {
    // `off` gets the same function objects as `on`; wrapping a handler in a new arrow at either
    // place would leave it subscribed.
    contentEvents.off('followChanged', changeFollow)
    contentEvents.off('commentAdded', countComment)
    contentEvents.off('commentDeleted', discountComment)
    contentEvents.off('appRun', countRuns)
    contentEvents.off('appDownloaded', countDownloads)
  }
}
