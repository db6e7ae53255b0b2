/*
 * Shares one session store among the views of an app on a screen, and joins it with the stores
 * that the whole client shares. The store's effect keeps the earlier results in step with task
 * events and with a change of user. `useAppSession` puts the images of current tasks before those
 * earlier results, and `useObstacle` works out anew what blocks a run whenever one of its sources
 * changes.
 */
import { useSyncExternalStore } from 'react'
import { onUserChange } from '#/account/onUserChange'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { useApp } from '#/domain/apps/liveApps'
import type { ApplicationId } from '#/foundation/api/records/common'
import { taskEvents } from '#/foundation/events/taskEvents'
import { createFactoryStore } from '#/foundation/state/createFactoryStore'
import { onRecordChange } from '#/foundation/state/liveRecords'
import { emptyList } from '#/foundation/state/pagedList'
import { withoutPictures } from '../model/readPairs'
import { type Result, readResult } from '../model/readResult'
import type { RunTask } from '../model/readTasks'
import { TaskState, TaskType } from '../model/taskTypes'
import { findObstacle } from '../start/findRefusal'
import type { RefusalReason } from '../start/RunAnswer'
import { useTaskStore } from '../tasks/useTaskStore'
import type { AppSession, RunChoices } from './AppSession'
import { createSessionStore } from './createSessionStore'

/** Goes around the views of one app on one screen. They select what they show with `useSessionStore`. */
export const { StoreProvider: AppSessionProvider, useFactoryStore: useSessionStore } = createFactoryStore(
  createSessionStore,
  {
    name: 'useSessionStore',
    effect: store => {
      // Replaces the items alone, so the other fields of the paged list stay as they are.
      const change = (update: (results: Result[]) => Result[]) =>
        store.setState(({ earlierResults }) => ({
          earlierResults: { ...earlierResults, items: update(earlierResults.items) },
        }))
      const stopFollowing = [
        taskEvents.on('taskDeleted', ({ traceId }) => {
          // One run can have several results: all that carry its trace id go, and the run leaves
          // `ownRuns` too.
          change(results => results.filter(result => result.traceId !== traceId))
          store.setState(({ ownRuns }) => ({ ownRuns: ownRuns.filter(run => run !== traceId) }))
        }),
        taskEvents.on('resultsDeleted', ids => change(results => withoutPictures(results, ids))),
        // The sharper copy stands beside the result that it was made from.
        taskEvents.on('imageEnhanced', ({ id, relatedImage }) =>
          change(results =>
            results.map(result => (result.id === id ? readResult({ ...result, relatedImage }) : result)),
          ),
        ),
        onUserChange(() => {
          // Results and runs of the user before must not stay in view, so they are emptied before
          // the form is filled in again.
          store.setState({ earlierResults: emptyList(), ownRuns: [] })
          store.getState().fillInAgain()
        }),
      ]
      // Undoes each subscription made above; one left behind would go on changing a store that is
      // no longer shown.
      return () => {
        for (const stop of stopFollowing) stop()
      }
    },
  },
)

/** The app of the screen around, with all that belongs to its runs. */
export function useAppSession(): AppSession {
  const form = useSessionStore()
  const app = useApp(useSessionStore(state => state.app))
  const run = useSessionStore(state => state.run)
  const earlier = useSessionStore(state => state.earlierResults)
  const loadMoreResults = useSessionStore(state => state.loadMoreResults)
  const tasks = useTaskStore(state => state.tasks)
  const obstacle = useObstacle()
  const latest = app ? imagesOfApp(tasks, app.resource.id) : []
  const isLatest = new Set(latest.map(({ traceId }) => traceId))
  // A run can be in both lists, and then the task store's version wins. With latest runs 7 and 8
  // and earlier results of 8, 5 and 5, the list shows 7, 8, 5, 5.
  const items = [...latest, ...earlier.items.filter(({ traceId }) => !isLatest.has(traceId))]
  return { app, form, obstacle, run, results: { ...earlier, items }, loadMoreResults }
}

/** The first thing that keeps the app of the screen around from running, as the press will find it. */
export function useObstacle(choices?: RunChoices): RefusalReason | undefined {
  const session = useSessionStore()
  const subscribe = (onChange: () => void) => {
    const stores = [session, useCreditsStore, useUserStore, useTaskStore]
    // The obstacle depends on the form, the credits, the user, the open tasks and the live
    // records, so a change in one of them must lead to a new look.
    const undo = [...stores.map(store => store.subscribe(onChange)), onRecordChange(onChange)]
    return () => {
      for (const stop of undo) stop()
    }
  }
  // The snapshot is a plain reason, which React compares by value: changes that leave the reason
  // alone cause no render. An object built anew on each call would make React render without end.
  return useSyncExternalStore(subscribe, () => {
    const run = session.getState().getRun(choices)
    // With nothing to run there is no obstacle either: the answer is undefined, the same as for an
    // app that can run.
    return run && findObstacle(run)?.reason
  })
}

/**
 * The app is compared image by image, not task by task. `OPTIMIZE` tasks and deleted ones are left
 * out, and the order of the tasks is kept.
 */
const imagesOfApp = (tasks: RunTask[], appId: ApplicationId): Result[] =>
  tasks
    .filter(({ type, state }) => type !== TaskType.OPTIMIZE && state !== TaskState.DELETED)
    .flatMap(({ images }) => images.filter(image => image.appId === appId))
