/*
 * Drives runSwap through a client page whose platform keeps the tasks and can be told to answer
 * with faults. One page and one set of modules serve all the tests, so the hooks empty the notices
 * before each test and clear faults, task states and mocks after it. Results are read in three
 * places: the answer of runSwap, the number of tasks on the platform and the last toast.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, muteConsole, openClientPage } from '#/account/clientPage.fixture'
import english from '../../../../translations/en-US.json'

const GENERATE = '/v1/template/generate'
const FACE = { path: 'assets/world/photos/', imageUrl: 'mira.jpg' }
const TEMPLATE = { id: '9601', generateTotal: 0, downloadTotal: 0 }

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

async function loadClient() {
  // Imported here and not at the top, so that these modules are first evaluated after
  // openClientPage has finished.
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { usePopupStackStore } = await import('#/navigation/popupStack')
  const { liveTemplates } = await import('./liveTemplates')
  const { runSwap } = await import('./runSwap')
  return { useToastStore, usePopupStackStore, liveTemplates, runSwap }
}

const countTasks = () => Object.keys(page.platform.world.tasks).length
/**
 * Undefined when the current test has told nothing, because the notices are emptied before each
 * test.
 */
const toast = () => client.useToastStore.getState().notices.at(-1)?.content

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
})
afterAll(() => page.close())
beforeEach(() => client.useToastStore.setState({ notices: [] }))
afterEach(() => {
  page.platform.faults.clear()
  // Tasks stay in the shared world after their test, so all of them are moved to state 10 before
  // the next one starts.
  for (const task of Object.values(page.platform.world.tasks)) task.state = 10
  vi.restoreAllMocks()
  muteConsole()
})

test('two quick touches make one film, which counts at once', async () => {
  await page.signIn('plus@example.com')
  const before = countTasks()
  const run = { template: TEMPLATE, face: FACE }
  // The first call runs without a break up to its request and has marked the template by then, so
  // the second call finds the mark although no answer has come.
  const [first, second] = await Promise.all([client.runSwap(run), client.runSwap(run)])
  expect(first.task).toBeTruthy()
  expect(second).toEqual({ refused: { reason: 'running' } })
  expect(countTasks()).toBe(before + 1)
  // Starts from 0 in TEMPLATE and grows by 1 for the accepted run; the refused touch adds nothing.
  expect(client.liveTemplates.read(TEMPLATE).generateTotal).toBe(1)
  expect((await client.runSwap(run)).task).toBeTruthy()
})

// Each row overrides parts of a valid run. The two rows for the free user show the order of the
// checks: with 0 runs the membership is missing, with 3 the used-up limit is named first.
test.each([
  { who: 'plus@example.com', run: { face: undefined }, reason: 'form' },
  { who: 'empty@example.com', run: {}, reason: 'credits' },
  { who: 'free@example.com', run: {}, reason: 'members' },
  {
    who: 'free@example.com',
    run: { template: { ...TEMPLATE, id: '9602', generateTotal: 3 } },
    reason: 'freeRuns',
  },
])('$who is refused for $reason before anything is sent', async ({ who, run, reason }) => {
  await page.signIn(who)
  const before = countTasks()
  const { refused } = await client.runSwap({ template: TEMPLATE, face: FACE, ...run })
  expect([refused?.reason, countTasks()]).toEqual([reason, before])
})

test.each([
  { code: 520001, says: english.FaceSwap_Video_UnPublish_Toast },
  { code: 888888, says: 'Not today' },
])('the server’s refusal $code is told as "$says"', async ({ code, says }) => {
  await page.signIn('plus@example.com')
  // 520001 has wording of its own in runSwap; 888888 has none, so the server's message comes
  // through.
  page.platform.faults.order({ path: GENERATE, code, msg: 'Not today' })
  expect((await client.runSwap({ template: TEMPLATE, face: FACE })).task).toBeUndefined()
  expect(toast()).toBe(says)
})
