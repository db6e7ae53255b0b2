/*
 * Runs a draft for its creator, and takes up runs that were left behind. `testDraft` checks the
 * draft and marks it as running; `send` uploads, saves, notes the test and requests it, and
 * `followTest` gets whatever has a task. The note in `notedTests` is written before the request,
 * so that `resumeTest` can go on without an answer. On the same page `resumeTest` waits for the
 * request in `unanswered`; otherwise it looks for a work that the note does not know.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import type { RunAnswer } from '#/domain/runs/start/RunAnswer'
import { currentPress, type Refusal, type RunPress, refuseRun } from '#/domain/runs/start/refuseRun'
import { startRun } from '#/domain/runs/start/startRun'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import type { ApplicationId, TraceId } from '#/foundation/api/records/common'
import type { GenerateParams, NodeParams } from '#/foundation/api/records/runs'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import type { Draft, DraftState } from './Draft'
import { findTestWorks, followTest } from './followTest'
import { noteTriedCopy } from './forkChanges'
import { type NotedTest, notedTests } from './notedTests'
import { isStillCopy } from './publishObstacle'
import { findLostTest, requestTest } from './requestTest'
import { tellUnsaved } from './tellUnsaved'

interface TestOptions<Content> {
  /** What keeps the app from running as it is filled in now. */
  check: (state: DraftState<Content>) => Refusal | undefined
  /** What goes into the run. May upload it first. */
  paramsOf: (state: DraftState<Content>) => Promise<Omit<GenerateParams, 'appId' | 'versionId'> | NodeParams>
}

/** By their app, the tests of this page that wait for their first answer. */
const unanswered = new Map<ApplicationId, Promise<TraceId | undefined>>()

/**
 * Runs the open app for its creator: saved, with what stands in its run form then. Its state says how it goes on (`test`), and
 * the results join its works.
 */
export async function testDraft<Content>(
  draft: Draft<Content>,
  options: TestOptions<Content>,
): Promise<RunAnswer> {
  const press = currentPress()
  const { getState, setState } = draft
  const { test: earlier } = getState()
  if (earlier?.isRunning) {
    Toast.info(i18n.get('Business_GenerateLoading_Text'))
    return { refused: { reason: 'running' } }
  }
  // Begins anew with the same draft, so changes made in the meantime are checked and sent. A
  // closed draft is not run any more.
  const again = async (): Promise<RunAnswer> =>
    getState().isClosed ? { refused: { reason: 'subject' } } : testDraft(draft, options)
  const refusal = options.check(getState())
  if (refusal) return refuseRun(press, refusal, again)

  // Set before anything is awaited, which is what stops a second tap.
  setState({ test: { since: Date.now(), isRunning: true } })
  const answer = await send(draft, options, press, again)
  // Brings back the earlier test, so a refused attempt does not wipe out the problem that the last
  // one has left.
  if (!answer.task) setState({ test: earlier })
  return answer
}

async function send<Content>(
  draft: Draft<Content>,
  { paramsOf }: TestOptions<Content>,
  press: RunPress,
  again: () => Promise<RunAnswer>,
): Promise<RunAnswer> {
  const { getState } = draft
  const isSameUser = watchUser()
  let filledIn: DraftState<Content>
  let params: Awaited<ReturnType<typeof paramsOf>>
  // Parameters and saved version must come from the same state. If `edits` was 7 when the
  // parameters were built and is 8 after saving, both steps are repeated; so they are when the run
  // form was replaced.
  do {
    filledIn = getState()
    try {
      params = await paramsOf(filledIn)
    } catch (problem) {
      Toast.error(errorText(problem))
      return { refused: { reason: 'upload', problem } }
    }
    if (!(await draft.save())) {
      tellUnsaved(getState().saving)
      return { refused: { reason: 'unsaved' } }
    }
  } while (getState().edits !== filledIn.edits || getState().runForm !== filledIn.runForm)
  if (!isSameUser()) return { refused: { reason: 'user' } }
  if (getState().isClosed) return { refused: { reason: 'subject' } }

  // Comes after saving, so that the version it reads is the saved one.
  const test = await describeTest(draft)
  const { appId, versionId } = test
  if (isStillCopy(getState())) noteTriedCopy(appId, versionId)
  // Must precede the request: if the page is left before the answer, this note is all there is to
  // find the run by.
  notedTests.note(test)
  const request = () => appBuildApi.testGenerate({ ...params, appId, versionId })
  const running = startRun({ request: () => requestTest(request, newWorkFinder(test)), press, again })
  // Lets `resumeTest` wait for this very request when the app is left and opened again on the same
  // page.
  unanswered.set(
    appId,
    running.then(({ task }) => task),
  )
  const answer = await running
  unanswered.delete(appId)
  // `filledIn` is the state that was sent, not the present one, which may have changed since.
  if (answer.task) void followTest(draft, { ...test, task: answer.task }, filledIn)
  else notedTests.drop(appId)
  return answer
}

async function describeTest<Content>({ getState, refreshWorks }: Draft<Content>): Promise<NotedTest> {
  // No works and more to come means that they were not loaded yet.
  const isKnown = () => getState().works.items.length > 0 || !getState().works.hasMore
  // If they are still unknown after this, `known` stays undefined. An empty list would make any
  // old work look new.
  if (!isKnown()) await refreshWorks()
  const { app, test, works } = getState()
  return {
    appId: app.id,
    versionId: app.versionId,
    since: test?.since ?? Date.now(),
    known: isKnown() ? works.items.map(({ traceId }) => traceId) : undefined,
    credits: useCreditsStore.getState().getUserPower(),
  }
}

/** Finds what the test makes, whatever it is called. */
const newWorkFinder = ({ appId, known }: NotedTest) =>
  known && (async () => (await findTestWorks(appId, ({ traceId }) => !known.includes(traceId))).at(0))

/** Goes on with a test that began before the page was loaded, or before the app was left. */
export async function resumeTest<Content>(draft: Draft<Content>): Promise<void> {
  const opened = draft.getState()
  const { id } = opened.app
  const test = notedTests.find(id)
  if (!test) return
  const { since } = test
  draft.setState({ test: { since, isRunning: true } })
  // The map does not outlive the page, so after a reload this is undefined.
  const asked = unanswered.get(id)
  // A task in the note needs no waiting. Next comes the answer still under way, and a search if
  // there is none.
  const task = test.task ?? (await (asked ?? findAgain(test)))
  if (task) return followTest(draft, { ...test, task }, opened, true)
  // Nothing was found, so the note goes, or each opening would search again.
  notedTests.drop(id)
  // Whoever has asked has been told.
  draft.setState({ test: asked ? undefined : { since, isRunning: false } })
}

async function findAgain(test: NotedTest): Promise<TraceId | undefined> {
  const findWork = newWorkFinder(test)
  // Without known works there is no finder, and the result is undefined without a search.
  return findWork && findLostTest(findWork, test.credits)
}
