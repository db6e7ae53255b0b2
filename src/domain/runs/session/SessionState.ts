import type { FormItem } from '#/domain/forms/model/FormItem'
import type { RunForm } from '#/domain/forms/run/useRunForm'
import type { Publication } from '#/foundation/api/records/apps'
import type { PublicationId, ShortId, TraceId } from '#/foundation/api/records/common'
import type { VideoResolution } from '#/foundation/config/formConstants'
import type { PagedList } from '#/foundation/state/pagedList'
import type { Result } from '../model/readResult'
import type { AppRun } from '../start/AppRun'
import type { RunAnswer } from '../start/RunAnswer'
import type { SessionRunOptions } from './AppSession'

export type EachRun = Pick<SessionRunOptions, 'postParam' | 'onAnswer'> & Pick<AppRun, 'originImageId'>

/** What the opener of an app knows of it. */
export interface SessionInit {
  /** Stands on the screen at once. The rest comes with `load`. */
  app?: Publication
  /** There is no rest, if the app has its form. */
  isWhole?: boolean
  /** Stored parameters of a creation, to fill the form with. */
  initParam?: string
  /** Puts the user's own newest picture and first avatar in place of the creation's. */
  needReplaceParam?: boolean
  /** The app was found by a search. */
  isSearch?: boolean
  /** Goes with all runs, for who has led here: a post counts what was made from it. */
  eachRun?: EachRun
  disableCNetUnmountHistoryUpdate?: boolean
}

/** A published app on a screen. `AppSession` is what most views want of it. */
export interface SessionState extends RunForm {
  app?: Publication
  /** Every item of the form, locked ones included. */
  completeFormNode: FormItem[]
  /** All that there is to load has come, or has failed to. */
  inited: boolean
  isLoading: boolean
  /** Why there is no app although there may be one: the server could not be asked. */
  problem?: string
  /** Items that a run found unfilled. */
  emptyIds: string[]
  isSearch: boolean
  activeResolution?: VideoResolution
  /** Results that one press of Create asks for. */
  resultCount: number
  /** What the user has made with the app, as far as it was asked for. */
  earlierResults: PagedList<Result>
  /** Runs that were started on this screen, latest first. */
  ownRuns: TraceId[]

  load: (
    pubId: PublicationId | ShortId,
    wishes?: { needBigDataTag?: boolean; showCommentTotalNum?: boolean },
  ) => Promise<void>
  likeApp: () => void
  setActiveResolution: (resolution?: VideoResolution) => void
  setResultCount: (count: number) => void
  /** For somebody who signs in over the page: what they had entered before, unless they have begun anew. */
  fillInAgain: () => void
  /** Credits of one press of Create. */
  getCost: () => number
  /** What a run would be now; nothing while there is no app. */
  getRun: (options?: SessionRunOptions) => AppRun | undefined
  run: (options?: SessionRunOptions) => Promise<RunAnswer>
  loadMoreResults: () => Promise<void>
}
