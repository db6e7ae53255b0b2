import type { StoreApi } from 'zustand'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { RunFormStore } from '#/domain/forms/run/useRunForm'
import type { Result } from '#/domain/runs/model/readResult'
import type { Application, ApplicationDetail, SaveBody } from '#/foundation/api/records/apps'
import type { ApplicationId, Id, Ms, ShortId, TraceId } from '#/foundation/api/records/common'
import type { PagedList } from '#/foundation/state/pagedList'
import type { Difference } from './difference'
import type { WorkflowRun } from './workflow/WorkflowRun'

/**
 * The open app of an editor, from its first change to its publishing. Each editor has one of its own, and hands it to the
 * screens that it opens. It is a store: `useStore(draft, selector)`.
 */
export interface Draft<Content> extends StoreApi<DraftState<Content>> {
  kind: DraftKind<Content>
  /** The run form, for the inputs that fill it in. */
  form: RunFormStore
  /**
   * Replaces the content. 'live' shows a gesture that is under way. The 'step' that ends it, also one that was given up,
   * is saved, and holds all of it with what follows from it. Steps that name a place, such as one canvas or one prompt,
   * can be undone there.
   */
  change(update: (content: Content) => Content, as: 'live' | 'step', place?: string): void
  /** Takes back the latest step at this place. What has changed elsewhere since stays. */
  undo(place: string): void
  redo(place: string): void
  rename(name: string): void
  /** Goes on with what has become of the app elsewhere. */
  replace(opened: OpenedApp<Content>): void

  /** Saves the app a second after each change, until the returned function closes it. */
  follow(): () => void
  /** Saves what is not saved yet. False when something could not be: the user has been told. */
  save(): Promise<boolean>
  /** For an app that its creator gives up: nothing of it is sent any more, nor missed. */
  discard(): void

  refreshWorks(): Promise<void>
  loadMoreWorks(): Promise<void>
}

export interface DraftState<Content> {
  app: OpenApp
  /** Plain data, and never changed in place. */
  content: Content
  /** What people fill in. It follows from the content, and has the creator's own answers. */
  runForm: FormItem[]
  /** Pictures and films that are on their way into the app: their address until then, by what will hold them. */
  coming: Record<string, string>
  /** What can be undone, and done again, by its place. */
  steps: Record<string, Steps>

  /** Changes of what is saved, and how many of them the server has. */
  edits: number
  savedEdits: number
  saving: SaveStage
  /** Its editor has been left. */
  isClosed: boolean

  /** Something has changed that no test run has covered. */
  needTest: boolean
  /** The present test run, or the last one if it has failed. */
  test?: { since: Ms; isRunning: boolean; problem?: unknown }
  /** Of a workflow: the last test run, node by node. */
  run?: WorkflowRun
  /** What test runs have made, of all versions, latest first. */
  works: PagedList<Result>
  /** The work that was chosen as cover. */
  coverId: Id | ''
  /** Whether it is posted as well, and with which words. Who looks at the covers once more finds them again. */
  post: { isWanted: boolean; words: string }
}

/** `outdated`: the app was changed elsewhere meanwhile, and the user has to say what counts. `deleted`: it was deleted there. */
export type SaveStage = 'rest' | 'saving' | 'saved' | 'failed' | 'offline' | 'outdated' | 'deleted'

export interface Steps {
  past: Difference[]
  future: Difference[]
}

export interface OpenApp {
  id: ApplicationId
  shortId: ShortId
  /** Each save may bring a new one. */
  versionId: Id
  /** The last save that is known here. */
  revision?: Id | ''
  name: string
  formVersion: Application['formVersion']
  /** The app that this one was made from. */
  forkFromId?: ApplicationId
  /** It has never been published. */
  isFirstPublish: boolean
  /** The label under which it is published. */
  typeId: Id | ''
  /** Credits for one run. */
  cost: number
  /** Which texts can be translated for the creator. */
  couldTranslate: ApplicationDetail['couldTranslate']
}

export type OpenedApp<Content> = Pick<DraftState<Content>, 'app' | 'content' | 'needTest'>

/** What tells forms from workflows. */
export interface DraftKind<Content> {
  type: Application['type']
  /** Fails if the stored content can't be read: saved over, it would be lost. */
  read: (app: ApplicationDetail) => Content | Promise<Content>
  /** What a save carries beside the app's name. */
  write: (
    state: Pick<DraftState<Content>, 'content' | 'needTest' | 'run'>,
  ) => Omit<SaveBody, 'appId' | 'name'>
  toRunForm: (content: Content, app: OpenApp) => FormItem[]
  /** The shape of what a test run will bring. */
  resultShape: (state: Pick<DraftState<Content>, 'content' | 'runForm'>) => { width: number; height: number }
  /** About how long a test run takes, where that depends on the content. */
  guessSeconds?: (content: Content) => number
  /** Whether results of the earlier content say nothing about the present one. */
  needsTest: (earlier: Content, present: Content, run?: WorkflowRun) => boolean
  /** Brings up to date what follows from other parts of the content. */
  settle?: (content: Content, before: Content) => Content
  /** What else is different once the server has what was sent. */
  noteSaved?: (state: DraftState<Content>, sent: DraftState<Content>) => Partial<DraftState<Content>>
  /** Shows what happens within a test run. The returned function is told of its end. */
  followTest?: (draft: Draft<Content>, task: TraceId, tested: Content) => (problem?: unknown) => void
}
