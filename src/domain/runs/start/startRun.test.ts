/*
 * Drives startRun against a simulated platform and checks what a press leaves behind: tasks in the
 * platform's world, calls of the run's successCallback and the latest toast. One page and one set
 * of client modules serve all tests here, so tasks pile up and are compared with a count taken
 * beforehand. A test signs in, builds a run with fill, may order faults, and then starts the run.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { type ClientPage, muteConsole, openClientPage } from '#/account/clientPage.fixture'
import type { GenerateRunOptions } from './GenerateRunOptions'

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * Static imports would be evaluated before beforeAll has opened the page, so the client's modules
 * are imported here, after openClientPage has resolved.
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
  const { startRun } = await import('./startRun')
  return {
    ...{ contentEvents, useToastStore, publicationApi, parseAppDetail, deriveConsumeItems },
    ...{ useTaskStore, useCreditsStore, EventLogger, startRun },
  }
}

/** A run of an app whose text inputs are all filled with the prompt. */
async function fill(shortId: string, prompt: string): Promise<GenerateRunOptions> {
  const { data } = await client.publicationApi.getUserApplication(shortId)
  const { appDetailData, completeFormNode } = client.parseAppDetail(data)
  const formNode = client
    .deriveConsumeItems(completeFormNode)
    .map(item =>
      item.type === 'description'
        ? { ...item, inputs: item.inputs.map(input => ({ ...input, userValue: prompt })) }
        : item,
    )
  // Each call of fill makes a new mock: two runs are counted apart, while two starts of the same
  // run add to one count.
  return { appDetail: appDetailData, formNode, successCallback: vi.fn() }
}

const countTasks = () => Object.keys(page.platform.world.tasks).length
const toast = () => client.useToastStore.getState().notices.at(-1)?.content
/**
 * A timer without delay lets the current tick end, so a start that follows it counts as a new
 * press and not as part of the one before.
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
  // Comes after restoreAllMocks, which puts spied methods back and could otherwise undo the
  // muting.
  muteConsole()
  await nextMoment()
})

describe('a run', () => {
  beforeEach(() => page.signIn('plus@example.com'))

  test('makes as many tasks as the press has asked for, and none for a second touch', async () => {
    // The cost covers the whole press: 4 credits over 2 tasks makes the 2 that each click event
    // reports below.
    const run = { ...(await fill('boat7', 'a red boat')), genCost: 4, multiple: 2 }
    const record = vi.spyOn(client.EventLogger, 'addEventToQueue')
    const before = countTasks()
    // Both starts happen in the same tick and so form one press. The third, a moment later, is a
    // second touch while these are pending: it resolves to undefined and adds no task.
    const press = [client.startRun(run), client.startRun(run)]
    await nextMoment()
    expect(await client.startRun(run)).toBeUndefined()
    expect(await Promise.all(press)).toEqual([true, true])
    expect(countTasks()).toBe(before + 2)
    expect(run.successCallback).toHaveBeenCalledTimes(2)
    const clicks = record.mock.calls.filter(([{ action }]) => action === 'generate_button_click')
    expect(clicks.map(([{ properties }]) => properties.credit)).toEqual([2, 2])
  })

  test.each([
    ['after the server has made the task', 0],
    ['while the server is still at work', 500],
  ])('whose line breaks %s is found and not paid for twice', async (_, workMs) => {
    const run = await fill('boat7', 'a lost boat')
    const send = globalThis.fetch
    // Breaks just the generate requests. With 0 the task exists before the error is thrown; with
    // 500 the error comes at once and the request goes out half a second later, so a first look
    // for the task would find nothing yet.
    vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
      if (!String(url).includes('images/generate')) return send(url, init)
      if (workMs) setTimeout(() => void send(url, init), workMs)
      else await send(url, init)
      throw new TypeError('connection lost')
    })
    const before = countTasks()
    expect(await Promise.all([client.startRun(run), client.startRun(run)])).toEqual([true, true])
    // Skipping the keys that were there before leaves the two new tasks. The callback must have
    // received both, which fails if the two lost starts claim the same task.
    const [first, second] = Object.keys(page.platform.world.tasks).slice(before)
    expect(run.successCallback).toHaveBeenCalledTimes(2)
    expect(run.successCallback).toHaveBeenCalledWith(first)
    expect(run.successCallback).toHaveBeenCalledWith(second)
  })

  test.each([
    ['never reached the server', true],
    ['is sent without a connection', false],
  ])('that %s says so and can be tried again', async (_, onLine) => {
    const run = await fill('boat7', 'a boat on land')
    // The mocked value also holds for the second attempt below, so a run must still be sent when
    // the browser reports that it is offline.
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(onLine)
    page.platform.faults.order({ path: 'images/generate', isSilent: true })
    // Who is known to be offline need not wait for the server's word on lost tasks.
    if (!onLine) page.platform.faults.order({ path: 'task-pend/list', waitMs: 60_000 })
    const before = countTasks()
    await client.startRun(run)
    expect(countTasks()).toBe(before)
    expect(toast()).toBe("That didn't work. Try again in a moment.")
    page.platform.faults.clear()
    await client.startRun(run)
    // One call after two starts: the failed attempt reported no success, and the same run object
    // could be started again.
    expect(run.successCallback).toHaveBeenCalledOnce()
  })
})

test('a run that is still being sent keeps nobody else from running the app', async () => {
  await page.signIn('plus@example.com')
  const [earlier, own] = [await fill('boat7', 'an earlier boat'), await fill('boat7', 'my own boat')]
  // The delay keeps the first run pending while the user changes. The second user's start must
  // succeed meanwhile, and the late answer must not reach the callback of the first.
  page.platform.faults.order({ path: 'images/generate', waitMs: 1000 })
  const sent = client.startRun(earlier)
  await nextMoment()
  await page.signIn('pro@example.com')
  expect(await client.startRun(own)).toBe(true)
  await sent
  expect(earlier.successCallback).not.toHaveBeenCalled()
})

describe('a refusal says why and starts nothing', () => {
  test.each([
    ['empty@example.com', 'boat7', 'a red boat', "You're out of credits for now"],
    ['free@example.com', 'box77', 'a red boat', 'This app opens with a larger plan.'],
    ['plus@example.com', 'boat7', '', "Fill in what's missing first"],
  ])('%s, %s, "%s"', async (email, app, prompt, text) => {
    await page.signIn(email)
    const before = countTasks()
    const run = await fill(app, prompt)
    // Accepts false as well as undefined; the toast tells which refusal it was.
    expect(await client.startRun(run)).toBeFalsy()
    expect(toast()).toBe(text)
    expect(countTasks()).toBe(before)
    expect(run.successCallback).not.toHaveBeenCalled()
  })
})

test('while the rights of the user are unknown the server decides', async () => {
  await page.signIn('plus@example.com')
  const run = await fill('boat7', 'an early boat')
  // Drops what sign-in had loaded about credits, so the client has no grounds of its own to
  // refuse.
  client.useCreditsStore.getState().reset()
  expect(await client.startRun(run)).toBe(true)
  expect(run.successCallback).toHaveBeenCalledOnce()

  await page.signIn('empty@example.com')
  // The same text as in the refusal table, but with the credits forgotten it has to follow from
  // the server's answer.
  client.useCreditsStore.getState().reset()
  await client.startRun(run)
  expect(toast()).toBe("You're out of credits for now")
})

test('a run without its photos marks the places of both', async () => {
  await page.signIn('plus@example.com')
  const setEmptyIds = vi.fn()
  const run = { ...(await fill('duo22', 'best friends')), setEmptyIds }
  // fill writes to description items alone, so both photo items are still empty here.
  await client.startRun(run)
  const photos = run.formNode.filter(({ title }) => title === 'First pet' || title === 'Second pet')
  // Guards the next check: arrayContaining with an empty list would match any array.
  expect(photos).toHaveLength(2)
  expect(setEmptyIds).toHaveBeenCalledWith(expect.arrayContaining(photos.map(({ id }) => id)))
})

test('a purchase starts the runs of the last refused press, once', async () => {
  const user = page.platform.world.users[await page.signIn('plus@example.com')]
  // Changes the balance on the platform and then fetches it, so that server and client agree
  // before the next start.
  const setCredits = async (paid: number) => {
    user.credits = { free: 0, paid, one_time: 0 }
    await client.useCreditsStore.getState().fetchProperty()
  }
  await setCredits(0)
  const [earlier, last] = [await fill('boat7', 'an old boat'), await fill('boat7', 'a new boat')]
  await client.startRun(earlier)
  // Ends the first press. Without this pause the three starts could count as one press, and the
  // earlier run would be started by the purchase too.
  await nextMoment()
  await Promise.all([client.startRun(last), client.startRun(last)])
  await setCredits(9)

  client.contentEvents.emit('purchased')
  // The second event must find nothing left to start.
  client.contentEvents.emit('purchased')
  await vi.waitFor(() => expect(last.successCallback).toHaveBeenCalledTimes(2))
  // Gives surplus runs a moment to show up before their absence is checked.
  await nextMoment()
  expect(earlier.successCallback).not.toHaveBeenCalled()
  // Two runs at one credit each take 9 down to 7; a repeated or earlier run would take more.
  expect(user.credits.paid).toBe(7)
})
