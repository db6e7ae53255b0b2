import { create } from 'zustand'
import { subscribeWithSelector } from 'zustand/middleware'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { Application } from '#/foundation/api/records/apps'
import type { ApplicationId, Id, ShortId } from '#/foundation/api/records/common'
import type { ControlNet, SizeId } from '#/foundation/api/records/forms'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { UN_MODIFIED_APP } from '#/foundation/storage/localKeys'
import {
  type BatchOperation,
  type BuildAction,
  type ChangedForm,
  changeForm,
  changeFormAtOnce,
  fillForm,
  type ItemPatch,
} from './changeForm'

/** How the saving of the open app stands. */
export enum AutoSaveRequestStatus {
  NO_REQUEST = 0,
  REQUEST_LOADING = 1,
  REQUEST_SUCCESS = 2,
  REQUEST_ERROR = 3,
  NETWORK_OFFLINE = 4,
}

export enum AppPageLoadFailStatus {
  NORMAL = 0,
  FAILED = 1,
  DELETED = 2,
  NO_PERMISSION = 3,
  NOT_LOGIN = 4,
}

export interface BuildState {
  appId: ApplicationId
  shortId: ShortId
  /** Each save may bring a new one. */
  versionId: Id
  appName: string
  type: Application['type']
  /** The app that this one was made from. */
  forkFromId?: ApplicationId
  /** The app has never been published. */
  isFirstPublish: boolean
  /** The label under which it is published. */
  typeId: string
  /** Credits for one run. */
  cost: number
  /** Something has changed that no test run has covered. */
  needTest: boolean
  /** Which texts can be translated for the creator. */
  couldTranslate: { description: boolean; videoGen: boolean }

  /** The creator's items, and the run form that follows from them. */
  buildData: FormItem[]
  consumeData: FormItem[]

  appPageLoaded: boolean
  appPageLoadFailState: AppPageLoadFailStatus

  autoSaveStage: AutoSaveRequestStatus
  /** A save is being sent. */
  isWillAutoSave: boolean
  /** Changes of what is saved, and how many of them the server has. */
  edits: number
  savedEdits: number
  /** Digest of the form that the server has. There are several while the answer to a save is missing. */
  savedForms: string[]

  allControlNets: ControlNet[]
  imageSizes: { sizeId: SizeId; width: number; height: number }[]

  /** Where the list of earlier test results stands. */
  genHistoryData: { hasMore: boolean; lastValue: string }
  /** The result that becomes the cover. */
  bestSampleId: Id | ''

  isGenerating: boolean
  /** When that run has begun, in ms. */
  generateStart: number
  isGenerateError: boolean
  /** What the last run was to show is not allowed. */
  isContentError: boolean
  /** Width over height of what the run makes. */
  aspectRatio: number
}

interface BuildActions {
  /** With `autosave`, the change belongs to what is saved. */
  changeState: (change: Partial<BuildState>, autosave?: boolean) => void
  resetState: () => void
  /** Changes the creator's items: all at once, as one change of the state. */
  buildDispatch: (actions: BuildAction | BuildAction[]) => void
  buildBatchOperate: (operations: BatchOperation[]) => void
  /** Fills in the run form. Nothing of it is saved. */
  consumeDispatch: (patches: ItemPatch | ItemPatch[]) => void
}

const EMPTY: BuildState = {
  appId: '',
  shortId: '',
  versionId: '',
  appName: '',
  type: 'form',
  forkFromId: undefined,
  isFirstPublish: false,
  typeId: '',
  cost: 1,
  needTest: false,
  couldTranslate: { description: false, videoGen: false },
  buildData: [],
  consumeData: [],
  appPageLoaded: false,
  appPageLoadFailState: AppPageLoadFailStatus.NORMAL,
  autoSaveStage: AutoSaveRequestStatus.NO_REQUEST,
  isWillAutoSave: false,
  edits: 0,
  savedEdits: 0,
  savedForms: [],
  allControlNets: [],
  imageSizes: [],
  genHistoryData: { hasMore: true, lastValue: '' },
  bestSampleId: '',
  isGenerating: false,
  generateStart: 0,
  isGenerateError: false,
  isContentError: false,
  aspectRatio: 1,
}

/**
 * The app that is open for building. There is one for the whole page: an editor fills it with `AppBuildLoader`, which
 * also keeps it saved and empties it at the end.
 */
export const useBuildStore = create<BuildState & BuildActions>()(
  subscribeWithSelector((set, get) => {
    const edit = (changed: ChangedForm | undefined) => {
      if (!changed) return
      const { needsTest, ...form } = changed
      const { appId, forkFromId, edits } = get()
      set({ ...form, edits: edits + 1, ...(needsTest && { needTest: true, bestSampleId: '' }) })
      if (needsTest && forkFromId) markForkModified(appId)
    }
    return {
      ...EMPTY,
      changeState: (change, autosave = false) =>
        set(({ edits }) => (autosave ? { ...change, edits: edits + 1 } : change)),
      resetState: () => set(EMPTY),
      buildDispatch: actions => edit(changeForm(get(), [actions].flat())),
      buildBatchOperate: operations => edit(changeFormAtOnce(get(), operations)),
      consumeDispatch: patches =>
        set(({ consumeData }) => ({ consumeData: fillForm(consumeData, [patches].flat()) })),
    }
  }),
)

/** To look into from the browser's console. */
Object.assign(globalThis, { _de_b: useBuildStore })

/** Copies of others' apps can be published once they differ from the original. Present means changed, whatever the key says. */
function markForkModified(appId: ApplicationId): void {
  const modified = readModifiedForks()
  if (modified[appId]) return
  try {
    encryptedLocalStorage.setItem(UN_MODIFIED_APP, { ...modified, [appId]: true })
  } catch {
    // The storage is full. The server will know.
  }
}

export const isForkModified = (appId: ApplicationId): boolean => readModifiedForks()[appId] ?? false

const readModifiedForks = () =>
  encryptedLocalStorage.getItem<Record<ApplicationId, true>>(UN_MODIFIED_APP) ?? {}
