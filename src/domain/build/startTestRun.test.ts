/*
 * Runs tests of an open app from the client's own stores against a simulated platform, whose world
 * holds the server's side of tasks, apps and users. The page and the client modules are loaded
 * once and shared, while a fresh fork with an unsaved prompt and a filled form is prepared before
 * each test. Most tests start a run, wait until the build store is no longer generating, and then
 * compare the store with what the world has recorded. Faults and mocks are taken back afterwards,
 * so that they don't reach the next test.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, muteConsole, openClientPage } from '#/account/clientPage.fixture'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import type { JobResult } from '#/foundation/api/records/tasks'
import english from '../../../translations/en-US.json'

const PATIENCE = { timeout: 15_000, interval: 50 }

// Who looks for something lost takes some time.
vi.mock('#/foundation/util/wait', () => ({
  // Twenty times faster: the 3000 ms between two looks for a lost test become 150 ms, and all 100
  // looks fit into about 15 seconds.
  wait: (ms: number) => new Promise(resolve => setTimeout(resolve, ms / 20)),
}))

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * Imported on demand, because the modules must not be evaluated before the page that they run in
 * has been opened.
 */
async function loadClient() {
  const { useBuildStore } = await import('./useBuildStore')
  const { openApp } = await import('./openApp')
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { useCreditsStore } = await import('#/account/useCreditsStore')
  const { useWorkListStore } = await import('#/domain/runs/works/useWorkListStore')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { contentEvents } = await import('#/foundation/events/contentEvents')
  const { followRun } = await import('#/domain/runs/start/RunAnswer')
  return {
    ...{ useBuildStore, openApp, publicationApi, useCreditsStore, useWorkListStore },
    ...{ useToastStore, contentEvents, followRun },
    ...(await import('./followTestRun')),
    ...(await import('./startTestRun')),
  }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
})
afterAll(() => page.close())

/**
 * A function, since getState() returns a snapshot: a value kept from before a run would not show
 * how it ended.
 */
const state = () => client.useBuildStore.getState()
const toast = () => client.useToastStore.getState().notices.at(-1)?.content
const credits = () => client.useCreditsStore.getState().getUserPower()
/**
 * Counts what the server has really started for the open app, whatever the client believes. That
 * is how a run paid for twice would show up.
 */
const tests = () => Object.values(page.platform.world.tasks).filter(({ appId }) => appId === state().appId)
const results = () => client.useWorkListStore.getState().workListMap.result
const hasEnded = () => vi.waitFor(() => expect(state().isGenerating).toBe(false), PATIENCE)

/**
 * The reset clears what the last app has left behind, as setState merges and would keep fields
 * that the opened one doesn't bring. If opening fails, the store simply stays reset.
 */
async function open(id: string) {
  const { opened } = await client.openApp(id)
  state().resetState()
  client.useBuildStore.setState(opened ?? {})
}

/** Fills in the run form's text. */
function answer(userValue: string) {
  const item = state().consumeData.find(({ type }) => type === 'description') as FormItemOf<'description'>
  state().consumeDispatch({ id: item.id, inputs: item.inputs.map(input => ({ ...input, userValue })) })
}

/** Changes the prompt that the creator has written around the answer. */
function write(text: string) {
  const item = state().buildData.find(({ type }) => type === 'description') as FormItemOf<'description'>
  // The escaped `\${` puts a literal placeholder into the prompt. With an input whose id is 7,
  // write('A boat of glass') gives 'A boat of glass, ${7}', so the user's answer still has its
  // place.
  const payload = { id: item.id, text: `${text}, \${${item.inputs[0].id}}` }
  state().buildDispatch({ type: 'updateItem', payload })
}

beforeEach(async () => {
  // Pictures are not decoded here.
  vi.spyOn(HTMLImageElement.prototype, 'src', 'set').mockImplementation(function (this: HTMLImageElement) {
    // The error comes in a later task, so that listeners attached right after src was set still
    // hear it.
    setTimeout(() => this.dispatchEvent(new Event('error')))
  })
  await page.signIn('plus@example.com')
  // A fork gives the signed-in user an app of their own to change. Its prompt is then rewritten
  // without saving, so starting a run has a change to save first.
  const source = Object.values(page.platform.world.apps).find(({ shortId }) => shortId === 'boat7')
  const { data } = await client.publicationApi.forkApp(source?.publication?.id ?? '')
  await open(data.id)
  write('A boat of paper')
  answer('blue')
})
afterEach(() => {
  page.platform.faults.clear()
  vi.restoreAllMocks()
  muteConsole()
})

test('a good result of what was changed and saved makes the app ready, and a double tap runs it once', async () => {
  // Both calls are made before either is awaited. The second must be refused as 'running' even
  // though the first has no answer from the server yet.
  const [first, second] = await Promise.all([client.startTestRun(), client.startTestRun()])
  expect([first.task, second.refused?.reason]).toEqual([tests()[0].traceId, 'running'])
  // The world's copy of the form has the new prompt, which shows that the change was saved before
  // the run and not just kept in the store.
  expect(page.platform.world.apps[state().appId].form).toContain('A boat of paper')
  expect(state()).toMatchObject({ isGenerating: true, needTest: true })
  await hasEnded()
  expect(state()).toMatchObject({ needTest: false, isGenerateError: false })
  expect(results()).toMatchObject([{ traceId: first.task, appVersionId: state().versionId }])
  expect(tests()).toHaveLength(1)
})

test('who changes the prompt meanwhile gets the result, and tests again', async () => {
  await client.startTestRun()
  // The run was started with the paper prompt. Its result is still listed, but says nothing of the
  // glass one, so needTest has to remain true.
  write('A boat of glass')
  await hasEnded()
  expect(results()).toHaveLength(1)
  expect(state().needTest).toBe(true)
})

test('the results of other jobs end nothing', async () => {
  const { task } = await client.startTestRun()
  const { socketClient } = await import('#/foundation/realtime/socketClient')
  const other: JobResult = { traceId: 'other', imageResp: [] }
  // Hands the message straight to the socket's listeners. Its traceId belongs to no run of this
  // app, so the running test must go on waiting.
  for (const hear of socketClient.getEventListeners('generate_image') ?? [])
    (hear as (message: object) => void)({ code: 0, msg: '', data: other })
  expect(state()).toMatchObject({ isGenerating: true, needTest: true })
  await hasEnded()
  expect(results()[0].traceId).toBe(task)
})

test.each([
  ['fail, please', { isContentError: false }, 'This picture could not be made'],
  ['forbidden', { isContentError: true }, english.Common_Content_Inappropriate],
])('a run that ends with "%s" says so, and its credits come back', async (words, flags, text) => {
  const before = credits()
  answer(words)
  expect((await client.startTestRun()).task).toBeDefined()
  // The price has to be seen missing before the end is awaited. Comparing the credits only at the
  // end would also pass if nothing had ever been charged.
  await vi.waitFor(() => expect(credits()).toBe(before - state().cost), PATIENCE)
  await hasEnded()
  expect(state()).toMatchObject({ ...flags, isGenerateError: true, needTest: true })
  expect(toast()).toBe(text)
  await vi.waitFor(() => expect(credits()).toBe(before), PATIENCE)
})

test.each([
  ['an empty form', 'form', english.Build_BuildPage_ItemOne_Toast, () => answer('')],
  [
    'changes that cannot be saved',
    'unsaved',
    english.Common_Save_Failed_Toast,
    () => page.platform.faults.order({ path: 'v1/applications', isSilent: true }),
  ],
  [
    'a refusal of the server',
    'server',
    'Closed today',
    () => page.platform.faults.order({ path: 'images/test', code: 9, msg: 'Closed today' }),
  ],
])('%s starts nothing and says why', async (_, reason, text, prepare) => {
  // Runs after the common preparation, so it either empties the filled form or orders a fault for
  // the next request to that path.
  prepare()
  expect((await client.startTestRun()).refused?.reason).toBe(reason)
  expect(tests()).toHaveLength(0)
  expect([state().isGenerating, toast()]).toEqual([false, text])
})

test('a run whose answer gets lost is found, however long it takes, and not paid for twice', async () => {
  const { loadTestHistory } = await import('./testHistory')
  await loadTestHistory()
  // Delays above 5 seconds become 2 seconds, the others none. At 150 ms a look, the work comes
  // after about 13 looks, well past the fifth, from which on missing credits are what keeps the
  // search going.
  vi.spyOn(page.platform, 'later').mockImplementation((seconds, action) => {
    setTimeout(action, seconds > 5 ? 2000 : 0)
  })
  page.platform.faults.order({ path: 'images/test', isAnswerLost: true })
  const { task } = await client.startTestRun()
  await hasEnded()
  // One task in the world, with the id that the client was given: the lost test was found and no
  // second one was sent.
  expect(tests().map(({ traceId }) => traceId)).toEqual([task])
  expect([results()[0].traceId, state().needTest]).toEqual([task, false])
})

test('after a purchase it goes on with what is in the form then', async () => {
  const user = page.platform.world.users[await page.signIn('plus@example.com')]
  const kept = user.credits
  const setCredits = async (paid: number) => {
    user.credits = { free: 0, paid, one_time: 0 }
    // Changing the world alters the server's side alone; the client's store learns of it by
    // fetching.
    await client.useCreditsStore.getState().fetchProperty()
  }
  await setCredits(0)
  const answers: (string | undefined)[] = []
  // The callback is called once for the refusal and again for the run that follows the purchase,
  // hence the list of answers. The form is changed in between, and the task must contain 'green'
  // rather than 'blue'.
  await client.followRun(client.startTestRun(), ({ task, refused }) => answers.push(refused?.reason ?? task))
  answer('green')
  await setCredits(9)
  client.contentEvents.emit('purchased')
  await vi.waitFor(() => expect(answers).toEqual(['credits', tests()[0]?.traceId]), PATIENCE)
  expect(tests()[0].param).toContain('green')
  await hasEnded()
  // The user outlives this test in the shared world, so the credits are put back for the tests
  // after it.
  user.credits = kept
})

test('a result whose message was lost is found after the app was opened anew', async () => {
  // No message about the result reaches the client. Opening the app anew also clears the store, so
  // resumeTestRun has to pick the run up again and find its result by other means.
  vi.spyOn(page.platform.realtime, 'send').mockImplementation(() => {})
  const { task } = await client.startTestRun()
  await open(state().appId)
  client.resumeTestRun()
  expect(state().isGenerating).toBe(true)
  await hasEnded()
  expect(results()[0].traceId).toBe(task)
  expect(state().needTest).toBe(false)
})
