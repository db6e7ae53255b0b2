/*
 * Starts a test of the open app, waits for its end and brings the outcome to the build store, the
 * work list, the tracker and the session's counts. A start checks form and credits, saves until no
 * edit is left over, and only then sends the request. From there `follow` goes on by itself with a
 * `TestRun`, a snapshot of what was sent, which also lies in session storage so that
 * `resumeTestRun` can pick it up. User, app and form may change during a wait, so they are checked
 * again before an outcome is shown.
 */
import { hasCredits } from '#/account/hasCredits'
import { useCreditsStore } from '#/account/useCreditsStore'
import { setPurchaseContext } from '#/analytics/purchases/commercialEventCache'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { resolveGenerateSize } from '#/domain/apps/model/resultSize'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { UNSAFE_CONTENT_CODE } from '#/domain/runs/model/taskTypes'
import { awaitJob } from '#/domain/runs/start/awaitJob'
import { RUN_CHECKS } from '#/domain/runs/start/findRefusal'
import { uploadWordArt } from '#/domain/runs/start/postGenerate'
import type { RunAnswer } from '#/domain/runs/start/RunAnswer'
import {
  currentPress,
  NO_CREDITS,
  type Refusal,
  type RunPress,
  refuseRun,
} from '#/domain/runs/start/refuseRun'
import { codeOf, startRun } from '#/domain/runs/start/startRun'
import { useWorkListStore } from '#/domain/runs/works/useWorkListStore'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import type { ApplicationId, Id, Ms, TraceId } from '#/foundation/api/records/common'
import type { JobResult } from '#/foundation/api/records/tasks'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { waitMediaLoaded } from '#/foundation/media/preloadMedia'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { watchUser } from '#/foundation/state/currentUser'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { CONSUME_COUNT, FREE_COUNT, GENERATE_SUCCESS_COUNT, ROOM_ID } from '#/foundation/storage/sessionKeys'
import { Toast, type ToastHandle } from '#/foundation/util/Toast'
import { isPopupOpen } from '#/navigation/popupStack'
import type { FormItem } from '../model/FormItem'
import { findMissingIds } from '../model/findMissingIds'
import { groupByType } from '../model/formGroups'
import { syncReferencedImages } from '../model/syncReferencedImages'
import { toGenerateParams } from '../model/toGenerateParams'
import { validateGenerateForm } from '../model/validateGenerateForm'
import { autoSave } from './autoSave'
import { needsTestSince } from './needsTestSince'
import { loadTestHistory } from './testHistory'
import { AutoSaveRequestStatus, type BuildState, useBuildStore } from './useBuildStore'

/**
 * In seconds, as the storage gets it; the wait for the job takes it as 600 * 1000 = 600000 ms.
 */
const LIMIT_S = 600
/** The result is shown when its pictures are there, or after this time without them. */
const PICTURE_LIMIT_MS = 3000

/** A test that the server has accepted, and what it was made with. */
interface TestRun {
  task: TraceId
  appId: ApplicationId
  versionId: Id
  /**
   * The form as it was sent. `showResult` compares it with the present one to see whether the
   * result still counts.
   */
  buildData: FormItem[]
  edits: number
  start: Ms
}

const { getState, setState } = useBuildStore

/** Those whose end this page waits for. */
const followed = new Set<TraceId>()
/** Why the last one has failed. With the next one, that is over. */
let notice: ToastHandle | undefined

/**
 * Runs the open app for its creator: saved, with what stands in its run form then. The store says how it goes on
 * (`isGenerating`), and the results join its works.
 */
export async function startTestRun(): Promise<RunAnswer> {
  const press = currentPress()
  const { appId, isGenerating, buildData, consumeData, imageSizes } = getState()
  if (isGenerating) {
    Toast.info(i18n.get('Business_GenerateLoading_Text'))
    return { refused: { reason: 'running' } }
  }
  // A refused run may be tried again later, when another app could be open. That one must not be
  // tested in its place.
  const again = async (): Promise<RunAnswer> =>
    getState().appId === appId ? startTestRun() : { refused: { reason: 'subject' } }
  const refusal = findRefusal(getState())
  if (refusal) return refuseRun(press, refusal, again)

  notice?.close()
  const { aspectRatio } = resolveGenerateSize(buildData, consumeData, { imageSize: { common: imageSizes } })
  // This comes before the first await, so that a second press finds `isGenerating` set and is
  // refused as running. `send` reads `generateStart` back from the store.
  setState({ isGenerating: true, generateStart: Date.now(), aspectRatio })
  const answer = await send(appId, press, again)
  // With a task, `follow` ends the state later. Without one nobody else would, but if another app
  // is open by now, the state is no longer this run's to change.
  if (!answer.task && getState().appId === appId) setState({ isGenerating: false })
  return answer
}

/** First the form, then what it costs. */
function findRefusal({ appId, cost, buildData, consumeData }: BuildState): Refusal | undefined {
  const items = syncReferencedImages(consumeData)
  // The form is checked as it would be sent, after its referenced images have been brought in
  // line, just as `send` does it.
  const problem = validateGenerateForm(true, items, RUN_CHECKS, buildData)
  if (problem) {
    return { reason: 'form', missing: findMissingIds(items), tell: () => Toast.info(i18n.get(problem.text)) }
  }
  if (hasCredits('generate', cost)) return
  return {
    ...NO_CREDITS,
    tell: () => {
      setPurchaseContext(appId)
      openPurchasePopup(PaymentLocation.generateRemix)
    },
  }
}

async function send(
  appId: ApplicationId,
  press: RunPress,
  again: () => Promise<RunAnswer>,
): Promise<RunAnswer> {
  // Taken before the first await, since saving may last long enough for somebody else to sign in.
  const isSameUser = watchUser()
  // An edit made during a save leaves `edits` apart from `savedEdits`, and then it is saved once
  // more. The server tests the stored version, so it has to be the one that the snapshot below
  // describes.
  do {
    if (!(await autoSave.flush())) {
      tellUnsaved()
      return { refused: { reason: 'unsaved' } }
    }
  } while (getState().edits !== getState().savedEdits)
  if (!isSameUser()) return { refused: { reason: 'user' } }
  if (getState().appId !== appId) return { refused: { reason: 'subject' } }

  // Read anew, because the values from before the save may be outdated. Nothing is awaited between
  // the end of the loop and here, so this is the form that was saved.
  const { versionId, buildData, consumeData, edits, generateStart: start } = getState()
  const items = syncReferencedImages(consumeData)
  const answer = await startRun({
    request: async () => {
      const wordArtImage = await uploadWordArt(items, appId)
      const params = toGenerateParams(groupByType(items), { wordArtImage, needReport: true })
      return appBuildApi.testGenerate({ ...params, appId, versionId })
    },
    press,
    again,
  })
  // Not awaited: the caller gets its answer once the server has accepted the run, while the result
  // may take minutes.
  if (answer.task) void follow({ task: answer.task, appId, versionId, buildData, edits, start })
  return answer
}

function tellUnsaved() {
  const { REQUEST_ERROR, NETWORK_OFFLINE } = AutoSaveRequestStatus
  // These two stages mean that a save was tried and failed. In any other stage the user gets the
  // more general text.
  const hasFailed = [REQUEST_ERROR, NETWORK_OFFLINE].includes(getState().autoSaveStage)
  Toast.error(i18n.get(hasFailed ? 'Common_Save_Failed_Toast' : 'Build_BuildPage_Autosave_Toast'))
}

/**
 * One entry for each app, so a later test of the same app replaces the earlier one.
 */
const keyOf = (appId: ApplicationId) => `${ROOM_ID}_${appId}`

/** Goes on waiting for a test of the open app that began before the page was loaded, or before the app was left. */
export function resumeTestRun(): void {
  const run = encryptedSessionStorage.getItem<TestRun>(keyOf(getState().appId))
  if (!run) return
  setState({ isGenerating: true, generateStart: run.start })
  // If the app was left and opened again without a reload, the first `follow` is still waiting. A
  // second would count and report the same run twice.
  if (!followed.has(run.task)) void follow(run)
}

async function follow(run: TestRun): Promise<void> {
  const { task, appId } = run
  const isSameUser = watchUser()
  const { fetchProperty } = useCreditsStore.getState()
  // Marked before anything is awaited, so that `resumeTestRun` can't begin a second wait for this
  // task.
  followed.add(task)
  try {
    encryptedSessionStorage.setItem(keyOf(appId), run, LIMIT_S)
  } catch {
    // Without it, only the history of the app knows the result after a reload.
  }
  void fetchProperty()
  const lookFor = () => findInHistory(run)
  // Success and failure both become a value, so the tidying below happens in either case and no
  // rejection escapes from a promise that nobody awaits.
  const end = await awaitJob(task, 'generate_image', { limitMs: LIMIT_S * 1000, lookFor }).then(
    async result => {
      await loadPictures(result)
      return { result }
    },
    (problem: unknown) => ({ problem }),
  )
  // Tidied before the user is checked: the run is over whoever is signed in, and a leftover entry
  // would be resumed at the next opening of the app.
  followed.delete(task)
  encryptedSessionStorage.removeItem(keyOf(appId))
  if (!isSameUser()) return
  if ('result' in end) {
    showResult(run, end.result)
    reportResult(run, end.result)
  } else {
    showFailure(run, end.problem)
    // The credits have come back.
    void fetchProperty()
  }
}

/**
 * A second way to the result. One run may have made several pictures, which share its trace id. A
 * failed request and a run that is not listed yet both give undefined, which is no failure of the
 * run.
 */
async function findInHistory({ task, appId }: TestRun): Promise<JobResult | undefined> {
  const { code, data } = await appBuildApi.getTempCreations(appId)
  const imageResp = code === 0 ? data.list.filter(({ traceId }) => traceId === task) : []
  return imageResp.length ? { traceId: task, imageResp } : undefined
}

/**
 * Settled rather than all: a picture that can't be loaded must not turn a finished run into a
 * failed one.
 */
const loadPictures = ({ imageResp }: JobResult) =>
  Promise.allSettled(
    imageResp.map(({ appId, appVersionId, cover, image }) =>
      waitMediaLoaded(appImageUrl(appId, appVersionId, cover ?? image), PICTURE_LIMIT_MS),
    ),
  )

function showResult(run: TestRun, { imageResp, audioGenerateFailed }: JobResult) {
  const { appId, versionId, buildData, edits, changeState } = getState()
  // It stands in the history of its app.
  if (appId !== run.appId) return
  useWorkListStore.getState().setWorkListByType('result', imageResp)
  setState({ isGenerating: false, isGenerateError: false, isContentError: false })
  // The result speaks for the form only if the version is the same and no change since asks for a
  // new test. The second argument tells whether there were edits: with 7 at the sending and 9 now
  // it is true, with 7 still it is false.
  if (versionId === run.versionId && !needsTestSince(run.buildData, buildData)) {
    // What was saved meanwhile still asked for a test.
    changeState({ needTest: false }, edits !== run.edits)
  }
  if (audioGenerateFailed) Toast.error(i18n.get('Remix_Video_Soundtrack_Failed'))
  void loadTestHistory()
}

/**
 * Unlike `showResult` it doesn't ask which app is open, so a run whose app was left is reported
 * and counted too.
 */
function reportResult({ appId }: TestRun, { imageResp }: JobResult) {
  tracker.action.generate_success({
    short_id: '',
    imgIds: imageResp.map(({ id = '' }) => id),
    app_id: appId,
    generate_location: 'create',
    origin: 'build',
    ability_name: IMAGE_ABILITY,
    entry_point: 'build',
    object_type: isVideoFileName(imageResp[0]?.image) ? 'video' : 'image',
    credit: 1,
    multiple: 1,
  })
  // For the report of the next publishing. No test run is free.
  const countOf = (key: string) => encryptedSessionStorage.getItem<number>(key) ?? 0
  // Each run adds one, however many pictures it made: from no entry to 1, then to 2.
  for (const key of [GENERATE_SUCCESS_COUNT, CONSUME_COUNT]) {
    encryptedSessionStorage.setItem(key, countOf(key) + 1)
  }
  // Stays at its value, but is written so that it exists, as 0 if there was none.
  encryptedSessionStorage.setItem(FREE_COUNT, countOf(FREE_COUNT))
}

/**
 * Log and tracker get every failure that arrives here; the store and the toast only that of the
 * app which is still open.
 */
function showFailure({ task, appId }: TestRun, problem: unknown) {
  logger.error(LogCategory.APP_BUILD, 'A test run has failed', problem)
  // The server's answers and thrown errors name their text differently. `msg` goes first, and an
  // empty text counts as none.
  const { msg, message } = problem as { msg?: string; message?: string }
  tracker.action.generate_failure({
    failure_reason: msg || message || 'no answer',
    app_id: appId,
    ability_name: IMAGE_ABILITY,
    task_period: 'after_task',
    trackId: task,
  })
  if (getState().appId !== appId) return
  setState({
    isGenerating: false,
    isGenerateError: true,
    isContentError: codeOf(problem) === UNSAFE_CONTENT_CODE,
  })
  // The screen that waits for it says so itself.
  if (!isPopupOpen(PopupId.RemixGenResult)) notice = Toast.error(errorText(problem))
}
