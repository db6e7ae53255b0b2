import { useCreditsStore } from '#/account/useCreditsStore'
import { readPairs } from '#/domain/runs/model/readPairs'
import { awaitJob } from '#/domain/runs/start/awaitJob'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import type { ApplicationId, TraceId } from '#/foundation/api/records/common'
import type { JobResult, ResultImage } from '#/foundation/api/records/tasks'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { waitMediaLoaded } from '#/foundation/media/waitMediaLoaded'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import type { Draft, DraftState } from './Draft'
import { type NotedTest, notedTests, TEST_LIMIT_S } from './notedTests'
import { reportTestFailure, reportTestResult } from './reportTest'
import { countTestRun } from './runCounts'

/** The result is shown when its pictures are there, or after this time without them. */
const PICTURE_LIMIT_MS = 3000

type TestRun = NotedTest & { task: TraceId }
type TestEnd = { result: JobResult; problem?: undefined } | { result?: undefined; problem: unknown }

/** Those whose end this page waits for: an app can be left and opened again meanwhile. */
const followed = new Map<TraceId, Promise<TestEnd>>()

/**
 * Waits for the end of a test and shows it in the open app. `tested` is the app as it was then, or, if that was before it was
 * opened, as it was opened (`isResumed`).
 */
export async function followTest<Content>(
  draft: Draft<Content>,
  test: TestRun,
  tested: DraftState<Content>,
  isResumed = false,
): Promise<void> {
  const isSameUser = watchUser()
  const { getState, setState, kind } = draft
  const tellEnd = kind.followTest?.(draft, test.task, tested.content)
  const end = followed.get(test.task) ?? awaitEnd(test, END_EVENTS[kind.type])
  followed.set(test.task, end)
  const { result, problem } = await end
  tellEnd?.(problem)
  followed.delete(test.task)
  if (!isSameUser()) return
  if (!result) {
    setState({ test: { since: test.since, isRunning: false, problem } })
    return
  }
  const { works } = getState()
  const isNew = ({ traceId }: ResultImage) => traceId !== test.task
  setState({
    test: undefined,
    works: { ...works, items: [...readPairs(result.imageResp), ...works.items.filter(isNew)] },
  })
  if (result.audioGenerateFailed) Toast.error(i18n.get('Remix_Video_Soundtrack_Failed'))
  void draft.refreshWorks()

  if (isResumed && (await isTestDue(test.appId))) return
  const { app, content, edits, run } = getState()
  if (app.versionId !== test.versionId || kind.needsTest(tested.content, content, run)) return
  // What was saved meanwhile still asked for a test.
  setState({ needTest: false, edits: edits === tested.edits ? edits : edits + 1 })
}

async function isTestDue(appId: ApplicationId): Promise<boolean> {
  const { code, data } = await appBuildApi.getApplication(appId)
  return code !== 0 || data.passTest
}

const END_EVENTS = { form: 'generate_image', node: 'node_app_finish' } as const

async function awaitEnd(test: TestRun, event: 'generate_image' | 'node_app_finish'): Promise<TestEnd> {
  const { task, appId } = test
  const isSameUser = watchUser()
  const { fetchProperty } = useCreditsStore.getState()
  notedTests.note(test)
  void fetchProperty()
  const lookFor = async () => {
    const imageResp = await findTestWorks(appId, ({ traceId }) => traceId === task)
    return imageResp.length ? { traceId: task, imageResp } : undefined
  }
  try {
    const result = await awaitJob(task, event, { limitMs: TEST_LIMIT_S * 1000, lookFor })
    await loadPictures(result)
    if (isSameUser()) {
      reportTestResult(appId, result.imageResp)
      countTestRun(appId)
    }
    return { result }
  } catch (problem) {
    if (isSameUser()) reportFailure(test, problem)
    return { problem }
  } finally {
    notedTests.drop(appId)
  }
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

function reportFailure({ task, appId }: TestRun, problem: unknown) {
  logger.error(LogCategory.APP_BUILD, 'A test run has failed', problem)
  reportTestFailure(appId, task, problem)
  // The credits have come back.
  void useCreditsStore.getState().fetchProperty()
}
