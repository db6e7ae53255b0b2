import { useCreditsStore } from '#/account/useCreditsStore'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { UNSAFE_CONTENT_CODE } from '#/domain/runs/model/taskTypes'
import { awaitJob } from '#/domain/runs/start/awaitJob'
import { codeOf } from '#/domain/runs/start/startRun'
import { useWorkListStore } from '#/domain/runs/works/useWorkListStore'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import type { ApplicationId, Id, Ms, TraceId } from '#/foundation/api/records/common'
import type { JobResult, ResultImage } from '#/foundation/api/records/tasks'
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
import { Toast } from '#/foundation/util/Toast'
import { isPopupOpen } from '#/navigation/popupStack'
import { needsTestSince } from './needsTestSince'
import { loadTestHistory } from './testHistory'
import { useBuildStore } from './useBuildStore'

const LIMIT_S = 600
/** The result is shown when its pictures are there, or after this time without them. */
const PICTURE_LIMIT_MS = 3000

/** A test that the server has accepted, and the app as it was then. */
interface TestRun {
  task: TraceId
  appId: ApplicationId
  versionId: Id
  buildData: FormItem[]
  edits: number
  start: Ms
}

const { getState, setState } = useBuildStore

/** Those whose end this page waits for. */
const followed = new Set<TraceId>()

const keyOf = (appId: ApplicationId) => `${ROOM_ID}_${appId}`

/** Goes on waiting for a test of the open app that began before the page was loaded, or before the app was left. */
export function resumeTestRun(): void {
  const run = encryptedSessionStorage.getItem<TestRun>(keyOf(getState().appId))
  if (!run) return
  setState({ isGenerating: true, generateStart: run.start })
  if (!followed.has(run.task)) void followTestRun(run)
}

/** Waits for the end of a test and shows it, if its app is still open. */
export async function followTestRun(run: TestRun): Promise<void> {
  const { task, appId } = run
  const isSameUser = watchUser()
  const { fetchProperty } = useCreditsStore.getState()
  followed.add(task)
  try {
    encryptedSessionStorage.setItem(keyOf(appId), run, LIMIT_S)
  } catch {
    // Without it, only the history of the app knows the result after a reload.
  }
  void fetchProperty()
  const lookFor = () => findInHistory(run)
  const end = await awaitJob(task, 'generate_image', { limitMs: LIMIT_S * 1000, lookFor }).then(
    async result => {
      await loadPictures(result)
      return { result }
    },
    (problem: unknown) => ({ problem }),
  )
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

async function findInHistory({ task, appId }: TestRun): Promise<JobResult | undefined> {
  const imageResp = await findTestWorks(appId, ({ traceId }) => traceId === task)
  return imageResp.length ? { traceId: task, imageResp } : undefined
}

/** Results of the app's tests that fit, among the latest. */
export async function findTestWorks(appId: ApplicationId, isWanted: (work: ResultImage) => boolean) {
  const { code, data } = await appBuildApi.getTempCreations(appId)
  return code === 0 ? data.list.filter(isWanted) : []
}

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
  if (versionId === run.versionId && !needsTestSince(run.buildData, buildData)) {
    // What was saved meanwhile still asked for a test.
    changeState({ needTest: false }, edits !== run.edits)
  }
  if (audioGenerateFailed) Toast.error(i18n.get('Remix_Video_Soundtrack_Failed'))
  void loadTestHistory()
}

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
  for (const key of [GENERATE_SUCCESS_COUNT, CONSUME_COUNT]) {
    encryptedSessionStorage.setItem(key, countOf(key) + 1)
  }
  encryptedSessionStorage.setItem(FREE_COUNT, countOf(FREE_COUNT))
}

function showFailure({ task, appId }: TestRun, problem: unknown) {
  logger.error(LogCategory.APP_BUILD, 'A test run has failed', problem)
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
  if (!isPopupOpen(PopupId.RemixGenResult)) Toast.error(errorText(problem))
}
