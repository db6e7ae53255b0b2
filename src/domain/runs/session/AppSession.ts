import type { RunFormStore } from '#/domain/forms/run/useRunForm'
import type { Publication } from '#/foundation/api/records/apps'
import type { PagedList } from '#/foundation/state/pagedList'
import type { Result } from '../model/readResult'
import type { AppRun } from '../start/AppRun'
import type { RefusalReason, RunAnswer } from '../start/RunAnswer'

/**
 * An app that runs on a screen, whoever draws it. Several can be open at once, also of the same app. `useAppSession` is
 * that of a published app; an editor makes one of its open app, so that the same views show both.
 */
export interface AppSession {
  /** Nothing while it is on its way. */
  app?: Publication
  /** Holds the answers. */
  form: RunFormStore
  /** The first thing that keeps the app from running as it is filled in now. */
  obstacle?: RefusalReason
  /** Runs the app as it is filled in now. Answers the first task, or why there is none; the user has been told. */
  run: (options?: SessionRunOptions) => Promise<RunAnswer>
  /** What the user has made with the app, latest first. What is on its way has no id yet: its `traceId` finds the task. */
  results: PagedList<Result>
  loadMoreResults: () => Promise<void>
}

/** In place of what was chosen on the screen. */
export type RunChoices = Pick<AppRun, 'resultCount' | 'videoResolution'>

export interface SessionRunOptions
  extends RunChoices,
    Pick<AppRun, 'place' | 'pressedAt' | 'animateStartPos' | 'postParam'> {
  /** Hears what comes of each run, also of one that goes on after a purchase. */
  onAnswer?: (answer: RunAnswer) => void
}
