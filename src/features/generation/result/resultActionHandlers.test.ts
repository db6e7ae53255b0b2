/*
 * Exercises the result buttons on a whole client page against a simulated platform, and judges
 * them by the tasks that the platform ends up with and by the last toast. One picture is generated
 * at the start and serves all tests. Tasks pile up from test to test, so each test compares with a
 * count taken at its own beginning. The user is signed in anew before each test, and ordered
 * faults are cleared after it.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import type { Result } from '#/domain/runs/model/readResult'
import { TaskType } from '#/domain/runs/model/taskTypes'
import english from '../../../../translations/en-US.json'

const BOAT = { appId: '1820000000000000014', versionId: '1830000000000000014', newDag: true, cnet: [] }
const TEXT = [{ id: 'description_17357292000000001', value: 'a red boat' }]
/**
 * The hook below gets twice this time, so that a picture that does not arrive fails in `waitFor`,
 * with its own message, before the hook times out.
 */
const PICTURE_LIMIT_MS = 12_000

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>
let result: Result

/**
 * These modules are imported on demand because static imports would be evaluated before
 * `openClientPage` has set up the page.
 */
async function loadClient() {
  const { httpClient } = await import('#/foundation/net/httpClient')
  const { PopupId } = await import('#/foundation/popupIds')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { usePopupStackStore } = await import('#/navigation/popupStack')
  const { useTaskStore } = await import('#/domain/runs/tasks/useTaskStore')
  const { readResult } = await import('#/domain/runs/model/readResult')
  const { resultActionHandlers } = await import('./resultActionHandlers')
  const { cutOut } = await import('#/domain/runs/tools/runToolOnResult')
  const { enhanceResult } = await import('#/domain/runs/actions/enhanceResult')
  const { taskContexts } = await import('#/analytics/context/taskContexts')
  const { trackRecorder } = await import('#/analytics/context/trackRecorder')
  return {
    ...{ httpClient, PopupId, useToastStore, usePopupStackStore, useTaskStore, readResult },
    ...{ resultActionHandlers, cutOut, enhanceResult, taskContexts, trackRecorder },
  }
}

/**
 * Counts on the platform's side, so a task counts even if the client has not heard of it.
 */
const countTasks = () => Object.keys(page.platform.world.tasks).length
const toast = () => client.useToastStore.getState().notices.at(-1)?.content
const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('plus@example.com')
  await client.httpClient.post({
    url: '/api/resources/v1/images/generate',
    data: { ...BOAT, description: TEXT },
  })
  await vi.waitFor(
    async () => {
      // An unfinished task makes the `expect` below throw, upon which `waitFor` asks again after
      // 500 ms. `result` is set just after that check, so it comes from a finished task.
      await client.useTaskStore.getState().getTasks(true)
      const [task] = client.useTaskStore.getState().tasks
      expect(task.isSuccess).toBe(true)
      result = task.images[0]
    },
    { timeout: PICTURE_LIMIT_MS, interval: 500 },
  )
}, 2 * PICTURE_LIMIT_MS)
afterAll(() => page.close())

// The last test signs in a user without credits, so no test may rely on who was signed in before.
beforeEach(() => page.signIn('plus@example.com'))
afterEach(() => page.platform.faults.clear())

test('a picture is sharpened once, however often that is asked for, and again after a refusal', async () => {
  const before = countTasks()
  const sharpen = () => client.enhanceResult(result)
  // The refusal is spent on the first call; the later ones reach the platform.
  page.platform.faults.order({ path: 'images/optimize', code: 5, msg: 'Not now' })
  await sharpen()
  expect(toast()).toBe('Not now')
  await wait(5)
  // Not awaited, so that the next call arrives while this one is still under way and is answered
  // with the request to wait.
  const first = sharpen()
  await sharpen()
  expect(toast()).toBe(english.Business_PleaseWaitOptimize_Toast)
  await first
  // By now the sharper copy exists. The count of one new task covers this call as well as the one
  // made too early.
  await sharpen()
  expect(countTasks()).toBe(before + 1)
})

test('a tool that is tapped twice runs once', async () => {
  const before = countTasks()
  client.resultActionHandlers.clearPic(result)
  // The pause lets the first tap get under way, so the second meets a running tool and not merely
  // the same moment.
  await wait(5)
  client.resultActionHandlers.clearPic(result)
  await vi.waitFor(() => expect(countTasks()).toBe(before + 1))
  // `waitFor` is content as soon as the first task is there; a second one would turn up later, so
  // the count is taken once more.
  await wait(100)
  expect(countTasks()).toBe(before + 1)
})

test('a tool whose answer got lost has not failed', async () => {
  const before = countTasks()
  // Emptied so that an undefined toast at the end means that this test has raised none.
  client.useToastStore.setState({ notices: [] })
  const send = globalThis.fetch
  const line = vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
    // The request goes through before the error is thrown: the platform has made its task, while
    // the client sees a broken connection.
    const response = await send(url, init)
    if (String(url).includes('atomic-power/generate')) throw new TypeError('connection lost')
    return response
  })
  await client.cutOut(result)
  line.mockRestore()
  expect([countTasks(), toast()]).toEqual([before + 1, undefined])
})

test('a tool belongs where its result was made, whatever has run since', async () => {
  const { taskContexts, trackRecorder, cutOut } = client
  // Two places that contradict each other: the one of the result and the one of the latest run.
  // The new task must carry the first, and 'create' in place of the 'recreate' noted last.
  taskContexts.note(result.traceId, { generateLocation: 'search_result', generatePlace: 'detail' })
  trackRecorder.noteRun({ generateLocation: 'explore', generatePlace: 'comment', isRegenerate: 'recreate' })
  // The same picture was cut out a moment ago.
  const task = await vi.waitFor(async () => (await cutOut(result)).task ?? expect.fail(), 5000)
  const place = { generateLocation: 'search_result', generatePlace: 'detail', isRegenerate: 'create' }
  expect(taskContexts.of(task)).toMatchObject(place)
})

test('again opens the form with what the result was made from, and pays for nothing', () => {
  const before = countTasks()
  client.resultActionHandlers.reCreate(result)
  const form = client.usePopupStackStore.getState().stack.at(-1)
  expect([form?.id, form?.props.initParam]).toEqual([client.PopupId.AppDetail, result.param])
  expect(countTasks()).toBe(before)
})

test("again runs a tool once more on a photo of the user's own", async () => {
  const picture = {
    imageUrl: result.image,
    path: `assets/images/app_${result.appId}/${result.appVersionId}/`,
  }
  // The inputs are those of a cut-out, and the result is read again with the matching task type.
  // That makes `reCreate` run the tool, where the test above got a form.
  const image = { ...result, param: JSON.stringify({ typeName: 'SEGMENT', imageParamList: [picture] }) }
  const before = countTasks()
  client.resultActionHandlers.reCreate(client.readResult(image, { ...result.task, type: TaskType.SEGMENT }))
  await vi.waitFor(() => expect(countTasks()).toBe(before + 1))
  const { param } = Object.values(page.platform.world.tasks).at(-1) ?? {}
  expect(JSON.parse(param ?? '')).toMatchObject({ typeName: 'SEGMENT', imageParamList: [picture] })
})

test.each(['clearPic', 'cutout', 'reCreate'] as const)('without credits, %s says so', async action => {
  await page.signIn('empty@example.com')
  const before = countTasks()
  client.resultActionHandlers[action](result)
  // Checked without waiting, so the refusal must come within the press itself. The pause after it
  // gives a stray request time to show up in the count.
  expect(toast()).toMatch(/credits/)
  await wait(50)
  expect(countTasks()).toBe(before)
})
