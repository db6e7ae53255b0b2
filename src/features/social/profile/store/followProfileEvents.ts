import type { StoreApi } from 'zustand'
import { contentEvents } from '#/foundation/events/contentEvents'
import { taskEvents, taskStateEmitter } from '#/foundation/events/taskEvents'
import { isLoaded } from './isLoaded'
import type { PersonalState } from './PersonalState'

/** The server needs a moment until its lists show what has just changed. */
const SETTLE_MS = 1000

/** Asks for what other screens have added to an open profile, or taken from it; the result ends that. */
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
  const updateLikedPosts = () => void store.getState().likePost.update()
  const updateOwnDrafts = () => isOwn() && soon(updateDrafts)

  function reloadApps() {
    if (isOwn()) store.getState().postApp.reload()
  }

  const stops = [
    contentEvents.on('appLiked', ({ staysInList }) => {
      if (isOwn() && !staysInList) soon(updateLikes)
    }),
    contentEvents.on('postLiked', ({ staysInList }) => {
      if (isOwn() && !staysInList) soon(updateLikedPosts)
    }),
    contentEvents.on('appPublished', reloadApps),
    contentEvents.on('appVisibilityChanged', reloadApps),
    contentEvents.on('postAdded', () => {
      const { posts } = store.getState()
      if (isOwn() && isLoaded(posts.list)) void posts.fetchPost(true)
    }),
    contentEvents.on('followChanged', ({ followId }) => {
      const { initInfo, fetchBanner } = store.getState()
      if (followId === initInfo.userIdParam || isOwn()) void fetchBanner()
    }),
    contentEvents.on('profileSaved', changes => {
      if (isOwn()) store.getState().updateUserInfo(changes)
    }),
    contentEvents.on('bannerChanged', () => {
      if (!isOwn()) return
      void store.getState().fetchBanner()
      updateDrafts()
      // What lost its heart in the list itself leaves it now.
      updateLikes()
      updateLikedPosts()
    }),
    taskEvents.on('taskDeleted', updateOwnDrafts),
    taskStateEmitter.on('turn_success', updateOwnDrafts),
    taskStateEmitter.on('delete', updateOwnDrafts),
  ]
  return () => {
    for (const stop of stops) stop()
    for (const timer of timers.values()) clearTimeout(timer)
  }
}
