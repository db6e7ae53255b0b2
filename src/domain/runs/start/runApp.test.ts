/*
 * Runs apps through the real client modules against a simulated platform, and checks the answers,
 * the tasks made there, the toasts and the recorded events. One page and one set of modules serve
 * all tests, so each test signs in the user it needs and the clean-up after it ends open tasks and
 * clears faults and mocks. Timing is part of what is tested: calls made in the same moment form
 * one press, and `nextMoment` separates presses.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { type ClientPage, muteConsole, openClientPage } from '#/account/clientPage.fixture'
import english from '../../../../translations/en-US.json'
import type { AppRun } from './AppRun'

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * The modules are imported dynamically so that they are first evaluated after `openClientPage` has
 * finished; static imports would run before it.
 */
async function loadClient() {
  const { contentEvents } = await import('#/foundation/events/contentEvents')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { parseAppDetail } = await import('#/domain/apps/model/parseAppDetail')
  const { deriveConsumeItems } = await import('#/domain/forms/model/deriveConsumeItems')
  const { useTaskStore } = await import('../tasks/useTaskStore')
  const { useCreditsStore } = await import('#/account/useCreditsStore')
  const { EventLogger } = await import('#/analytics/queue/EventLogger')
  const { followRun } = await import('./RunAnswer')
  const { runApp } = await import('./runApp')
  return {
    ...{ contentEvents, useToastStore, publicationApi, parseAppDetail, deriveConsumeItems },
    ...{ useTaskStore, useCreditsStore, EventLogger, followRun, runApp },
  }
}

/** A run of an app whose text inputs are all filled with the prompt. */
async function fill(shortId: string, prompt: string): Promise<AppRun> {
  const { data } = await client.publicationApi.getUserApplication(shortId)
  const { appDetailData, completeFormNode } = client.parseAppDetail(data)
  const formNode = client
    .deriveConsumeItems(completeFormNode)
    .map(item =>
      item.type === 'description'
        ? { ...item, inputs: item.inputs.map(input => ({ ...input, userValue: prompt })) }
        : item,
    )
  return { app: appDetailData, formNode }
}

/**
 * Tests note the length first and take `slice(before)` as the new tasks, which relies on new keys
 * coming last.
 */
const listTasks = () => Object.keys(page.platform.world.tasks)
const toast = () => client.useToastStore.getState().notices.at(-1)?.content
/**
 * One timer turn is enough for the timer in `currentPress` to end the press, so a later call
 * counts as a new one.
 */
const nextMoment = () => new Promise(resolve => setTimeout(resolve))

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
})
afterAll(() => page.close())
afterEach(async () => {
  page.platform.faults.clear()
  // Each test has the whole plan to itself.
  for (const task of Object.values(page.platform.world.tasks)) task.state = 10
  vi.restoreAllMocks()
  muteConsole()
  await nextMoment()
})

describe('a run', () => {
  beforeEach(() => page.signIn('plus@example.com'))

  test('makes as many tasks as the press has asked for, and none for a second touch', async () => {
    const run = { ...(await fill('boat7', 'a red boat')), cost: 4, resultCount: 2 }
    const record = vi.spyOn(client.EventLogger, 'addEventToQueue')
    const before = listTasks().length
    // Both calls are made without waiting in between, so they belong to one press and each makes a
    // task of its own.
    const press = [client.runApp(run), client.runApp(run)]
    await nextMoment()
    // By now the press is over while its requests are still open, so a third call is a second
    // touch and gets refused.
    expect(await client.runApp(run)).toEqual({ refused: { reason: 'running' } })
    const started = (await Promise.all(press)).map(({ task }) => task)
    // Sorted on both sides, because the answers need not come in the order in which the server
    // made the tasks.
    expect(started.sort()).toEqual(listTasks().slice(before).sort())
    expect(listTasks()).toHaveLength(before + 2)
    await nextMoment()
    const clicks = record.mock.calls.filter(([{ action }]) => action === 'generate_button_click')
    // The cost of 4 covers the whole press, so each of its 2 runs reports 4 / 2 = 2.
    expect(clicks.map(([{ properties }]) => properties.credit)).toEqual([2, 2])
  })

  test.each([
    ['after the server has made the task', 0],
    ['while the server is still at work', 500],
  ])('whose line breaks %s is found and not paid for twice', async (_, workMs) => {
    const run = await fill('boat7', 'a lost boat')
    const send = globalThis.fetch
    vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
      // Only the request that makes the task is disturbed; the look for lost tasks must still get
      // through.
      if (!String(url).includes('images/generate')) return send(url, init)
      // With 500 the request reaches the server only after the caller has lost its line, so a
      // first look at the task list finds nothing and a later one has to. With 0 the task exists
      // before the error is thrown.
      if (workMs) setTimeout(() => void send(url, init), workMs)
      else await send(url, init)
      throw new TypeError('connection lost')
    })
    const before = listTasks().length
    const answers = await Promise.all([client.runApp(run), client.runApp(run)])
    expect(listTasks()).toHaveLength(before + 2)
    // Each run must find a different task. `knownTraceIds` keeps the second from claiming the one
    // that the first has found.
    expect(answers.map(({ task }) => task).sort()).toEqual(listTasks().slice(before).sort())
  })

  test.each([
    ['never reached the server', true, 'Common_Try_Later_Toast'],
    ['is sent without a connection', false, 'Common_No_Connection_Toast'],
  ] as const)('that %s says so and can be tried again', async (_, onLine, text) => {
    const run = await fill('boat7', 'a boat on land')
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(onLine)
    page.platform.faults.order({ path: 'images/generate', isSilent: true })
    // Who is known to be offline need not wait for the server's word on lost tasks.
    if (!onLine) page.platform.faults.order({ path: 'task-pend/list', waitMs: 60_000 })
    const before = listTasks().length
    expect((await client.runApp(run)).refused?.reason).toBe('connection')
    expect(listTasks()).toHaveLength(before)
    expect(toast()).toBe(english[text])
    page.platform.faults.clear()
    // `navigator.onLine` is still mocked here: being reported offline does not keep a request from
    // being sent.
    expect((await client.runApp(run)).task).toBeDefined()
  })
})

test('a run that is still being sent keeps nobody else from running the app', async () => {
  await page.signIn('plus@example.com')
  const [earlier, own] = [await fill('boat7', 'an earlier boat'), await fill('boat7', 'my own boat')]
  // The delay of 1000 ms keeps the first run under way while the user changes.
  page.platform.faults.order({ path: 'images/generate', waitMs: 1000 })
  const sent = client.runApp(earlier)
  await nextMoment()
  await page.signIn('pro@example.com')
  expect((await client.runApp(own)).task).toBeDefined()
  // The reply comes after the change of user, so it is not passed on as a task of the new one.
  expect(await sent).toEqual({ refused: { reason: 'user' } })
})

describe('a refusal says why and starts nothing', () => {
  test.each([
    ['empty@example.com', 'boat7', 'a red boat', 'credits', english.Svip_Toast_OutofCredits],
    ['free@example.com', 'box77', 'a red boat', 'members', english.AppDetails_Plan_Only_Toast],
    ['plus@example.com', 'boat7', '', 'form', english.Build_BuildPage_ItemOne_Toast],
  ])('%s, %s, "%s"', async (email, app, prompt, reason, text) => {
    await page.signIn(email)
    const before = listTasks().length
    const { refused } = await client.runApp(await fill(app, prompt))
    expect([refused?.reason, toast()]).toEqual([reason, text])
    expect(listTasks()).toHaveLength(before)
  })
})

test('who came for the developer API is shown its prices, as a browser sells no other credits to them', async () => {
  await page.signIn('empty@example.com')
  localStorage.setItem('source', 'ORVO_gg')
  localStorage.setItem('plan', 'orvoapi')
  // The setter is replaced so that the test can see the address without the page being left.
  const leave = vi.spyOn(window.location, 'href', 'set').mockImplementation(() => {})
  const { refused } = await client.runApp(await fill('boat7', 'a red boat'))
  // Cleared before the checks, so that a failing one leaves no marks of the ad for later tests.
  localStorage.clear()
  // `toEqual` ignores undefined fields, but an `afterPurchase` promise would fail it: this refusal
  // offers no rerun.
  expect(refused).toEqual({ reason: 'credits' })
  expect(leave).toHaveBeenCalledWith(expect.stringContaining('/ai-image-generator-api?target=api_price'))
})

test('while the rights of the user are unknown the server decides', async () => {
  await page.signIn('plus@example.com')
  const run = await fill('boat7', 'an early boat')
  // While `isKnown` is false, `checkRights` asks only for the login and leaves out credits, open
  // tasks and membership.
  client.useCreditsStore.getState().reset()
  expect((await client.runApp(run)).task).toBeDefined()

  await page.signIn('empty@example.com')
  client.useCreditsStore.getState().reset()
  await client.runApp(run)
  // The client has skipped its own credit check, so this toast has to come from the server's
  // refusal.
  expect(toast()).toBe(english.Svip_Toast_OutofCredits)
})

test('a run without its photos names the places of both', async () => {
  await page.signIn('plus@example.com')
  const run = await fill('duo22', 'best friends')
  const { refused } = await client.runApp(run)
  const photos = run.formNode.filter(({ title }) => title === 'First pet' || title === 'Second pet')
  // Guards the next check: `arrayContaining` with an empty list would match any array.
  expect(photos).toHaveLength(2)
  expect(refused?.missing).toEqual(expect.arrayContaining(photos.map(({ id }) => id)))
})

test('a purchase starts the runs of the last refused press, once', async () => {
  const user = page.platform.world.users[await page.signIn('plus@example.com')]
  const setCredits = async (paid: number) => {
    // The credits change on the platform first and are then fetched, so that the client's checks
    // and the server see the same amount.
    user.credits = { free: 0, paid, one_time: 0 }
    await client.useCreditsStore.getState().fetchProperty()
  }
  await setCredits(0)
  const [earlier, last] = [await fill('boat7', 'an old boat'), await fill('boat7', 'a new boat')]
  const made: AppRun[] = []
  const run = (given: AppRun) =>
    client.followRun(client.runApp(given), ({ task }) => {
      if (task) made.push(given)
    })
  await run(earlier)
  // Ends the first press. The next call to `currentPress` then forgets its rerun, which is why
  // `earlier` must not appear in `made`.
  await nextMoment()
  // Two runs in one press: the paywall opens once, but both reruns are kept for the purchase.
  await Promise.all([run(last), run(last)])
  await setCredits(9)

  client.contentEvents.emit('purchased')
  // The second event must start nothing, since the first has already used up the reruns.
  client.contentEvents.emit('purchased')
  await vi.waitFor(() => expect(made).toHaveLength(2))
  // Gives a surplus run the chance to show up before the exact list is compared.
  await nextMoment()
  expect(made).toEqual([last, last])
  // Two runs at one credit each: 9 - 2 = 7. A third run would leave 6.
  expect(user.credits.paid).toBe(7)
})
