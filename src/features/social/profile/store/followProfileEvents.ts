import type { StoreApi } from 'zustand'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { trackAppLockReason } from '#/domain/apps/trackAppLockReason'
import type { Id, ShortId } from '#/foundation/api/records/common'
import type { FollowType } from '#/foundation/api/records/people'
import { contentEvents } from '#/foundation/events/contentEvents'
import { taskEvents } from '#/foundation/events/taskEvents'
import { taskStateEmitter } from '#/foundation/events/taskStateEmitter'
import { isLoaded } from './isLoaded'
import { withAppLike, withPostLike } from './likes'
import type { PersonalState } from './PersonalState'

/** The server needs a moment until its lists show what has just changed. */
const SETTLE_MS = 1000

/** Keeps an open profile in step with what happens on other screens; the result ends that. */
export function followProfileEvents(store: StoreApi<PersonalState>): () => void {
  const timers = new Map<() => void, number>()
  const isOwn = () => !store.getState().initInfo.isVisitor

  /** Several changes in a row ask the server once. */
  function soon(action: () => void): void {
    clearTimeout(timers.get(action))
    timers.set(action, window.setTimeout(action, SETTLE_MS))
  }
  const updateDrafts = () => void store.getState().draftImage.update()
  const updateLikes = () => void store.getState().likeApp.update()
  const updateOwnDrafts = () => isOwn() && soon(updateDrafts)

  function followAppLike({ appId, isLiked, from }: { appId: Id; isLiked: boolean; from?: string }) {
    store.getState().changeApps(withAppLike(appId, isLiked))
    // In the list of liked apps itself a heart can be given back.
    if (isOwn() && from !== 'likeApp') soon(updateLikes)
  }
  function removeApp({ shortId }: { shortId: ShortId }) {
    store.getState().changeApps(apps => apps.filter(({ resource }) => resource.shortId !== shortId))
  }
  function countApp(id: Id, makePatch: (app: AppCardData) => Partial<AppCardData>) {
    const { changeApps, postApp, likeApp } = store.getState()
    const lists = [postApp.publicList, postApp.privateList, likeApp.list, likeApp.recommend]
    const app = lists.flatMap(({ items }) => items).find(other => other.id === id)
    if (!app) return
    const patch = makePatch(app)
    changeApps(apps => apps.map(other => (other.id === id ? { ...other, ...patch } : other)))
    const { generateTotal, downloadTotal } = { ...app, ...patch }
    trackAppLockReason(id, generateTotal, downloadTotal)
  }
  function countRuns({ id, count = 1 }: { id: Id; count: number }) {
    countApp(id, ({ generateTotal = 0, useTotal = 0 }) => ({
      generateTotal: generateTotal + count,
      useTotal: useTotal + count,
    }))
  }
  function countDownloads({ id, count = 1 }: { id: Id; count: number }) {
    countApp(id, ({ downloadTotal = 0 }) => ({ downloadTotal: downloadTotal + count }))
  }
  function reloadApps() {
    if (isOwn()) store.getState().postApp.reload()
  }

  function followPostLike({ postId, isLiked }: { postId: Id; isLiked: boolean }) {
    store.getState().changePosts(withPostLike(postId, isLiked))
  }
  function removePost({ postId }: { postId: ShortId }) {
    store.getState().changePosts(posts => posts.filter(({ shortId }) => shortId !== postId))
  }
  function addPost() {
    const { posts } = store.getState()
    if (isOwn() && isLoaded(posts.list)) void posts.fetchPost(true)
  }

  function followRelation({ followId, followType }: { followId: Id; followType: FollowType }) {
    const { initInfo, updateUserInfo, fetchBanner } = store.getState()
    const isShown = followId === initInfo.userIdParam
    if (isShown) updateUserInfo({ followType })
    if (isShown || isOwn()) void fetchBanner()
  }
  function updateShownTab() {
    if (!isOwn()) return
    void store.getState().fetchBanner()
    updateDrafts()
    // Apps that lost their heart in the list itself leave it now.
    updateLikes()
  }

  contentEvents.on('appLiked', followAppLike)
  contentEvents.on('appDeleted', removeApp)
  contentEvents.on('appRun', countRuns)
  contentEvents.on('appDownloaded', countDownloads)
  contentEvents.on('appPublished', reloadApps)
  contentEvents.on('appVisibilityChanged', reloadApps)
  contentEvents.on('postLiked', followPostLike)
  contentEvents.on('postDeleted', removePost)
  contentEvents.on('postAdded', addPost)
  contentEvents.on('followChanged', followRelation)
  contentEvents.on('bannerChanged', updateShownTab)
  taskEvents.on('taskDeleted', updateOwnDrafts)
  const stopTasks = [
    taskStateEmitter.on('turn_success', updateOwnDrafts),
    taskStateEmitter.on('delete', updateOwnDrafts),
  ]
  return () => {
    contentEvents.off('appLiked', followAppLike)
    contentEvents.off('appDeleted', removeApp)
    contentEvents.off('appRun', countRuns)
    contentEvents.off('appDownloaded', countDownloads)
    contentEvents.off('appPublished', reloadApps)
    contentEvents.off('appVisibilityChanged', reloadApps)
    contentEvents.off('postLiked', followPostLike)
    contentEvents.off('postDeleted', removePost)
    contentEvents.off('postAdded', addPost)
    contentEvents.off('followChanged', followRelation)
    contentEvents.off('bannerChanged', updateShownTab)
    taskEvents.off('taskDeleted', updateOwnDrafts)
    for (const stop of stopTasks) stop()
    for (const timer of timers.values()) clearTimeout(timer)
  }
}
