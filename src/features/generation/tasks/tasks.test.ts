/*
 * Checks the task list against a simulated page and server, and then against hand-made messages.
 * The first group signs in, follows the user's messages and loads the list before each test, so
 * runs travel through the real client code. It holds back, drops or refuses single requests to
 * bring lists and messages into an awkward order. The second group skips the network and hands
 * messages straight to `applyTaskMessage`, starting from a list with one task. Both groups share
 * one page and one set of stores, so the order of the tests matters in places.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { type ClientPage, muteConsole, openClientPage } from '#/account/clientPage.fixture'
import { TaskState } from '#/domain/runs/model/taskTypes'

const BOAT = { appId: '1820000000000000014', versionId: '1830000000000000014', newDag: true, cnet: [] }
const VARIABLE = 'description_17357292000000001'

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>
let stopFollowing: () => void

/**
 * The modules are imported here rather than at the top, so that they are first evaluated after
 * `openClientPage` has set up the page.
 */
async function loadClient() {
  const { httpClient } = await import('#/foundation/net/httpClient')
  const { socketClient } = await import('#/foundation/realtime/socketClient')
  const { useTaskStore } = await import('#/domain/runs/tasks/useTaskStore')
  const { applyTaskMessage } = await import('./applyTaskMessage')
  const { followTasks } = await import('./useTaskNotifySocket')
  const { loadUserTasks } = await import('./useTaskBootstrap')
  const { useCreditsStore } = await import('#/account/useCreditsStore')
  const { taskContexts } = await import('#/analytics/context/taskContexts')
  const { useUserBehaviorStore } = await import('#/account/useUserBehaviorStore')
  return {
    ...{ taskContexts, useUserBehaviorStore },
    ...{ httpClient, socketClient, useTaskStore, useCreditsStore },
    ...{ applyTaskMessage, followTasks, loadUserTasks },
  }
}

/**
 * Only starts the run. The task gets into the list by a message, so the tests wait for it there.
 */
const run = (value: string) =>
  client.httpClient.post({
    url: '/api/resources/v1/images/generate',
    data: { ...BOAT, description: [{ id: VARIABLE, value }] },
  })
const store = () => client.useTaskStore.getState()
const tasks = () => store().tasks
const soon = { timeout: 8000 }

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
})
afterAll(() => page.close())

describe('the tasks of a user', () => {
  beforeEach(async () => {
    // Signing in comes first because its result is the user id whose messages are followed.
    stopFollowing = client.followTasks(await page.signIn('plus@example.com'))
    await client.loadUserTasks()
  })
  afterEach(() => {
    // Read from the shared variable, since a test may have replaced the function that the setup
    // stored.
    stopFollowing()
    vi.useRealTimers()
    vi.restoreAllMocks()
    muteConsole()
  })

  test('show a run from its announcement to its picture', async () => {
    await run('a red boat')
    // Waiting is needed even after the request is answered: `followTasks` holds each message back
    // for 400 ms before applying it.
    await vi.waitFor(() => expect(tasks()[0]?.isPending).toBe(true), soon)
    expect(store()).toMatchObject({ currentTaskId: tasks()[0].id, entranceTask: tasks()[0] })
    await vi.waitFor(() => expect(store().entranceTask?.isSuccess).toBe(true), soon)
    const [task] = tasks()
    expect((await fetch(new URL(task.images[0].url, page.url))).status).toBe(200)
    expect(task.images[0].inputs.texts).toEqual(['a red boat'])
  })

  test('show at the entrance what is running when the page is loaded', async () => {
    await run('a slow boat')
    // An empty list makes `loadUserTasks` fetch the list and ask for the entrance. With tasks in
    // it, the function would return early.
    store().reset()
    await client.loadUserTasks()
    const [task] = tasks()
    expect(store().entranceTask).toMatchObject({ id: task.id })
    await vi.waitFor(() => expect(store().entranceTask?.isSuccess).toBe(true), soon)
  })

  test('that have ended do not run again for a list that comes late', async () => {
    await run('a quick boat')
    await vi.waitFor(() => expect(tasks()[0]?.images[0].inputs.texts).toEqual(['a quick boat']), soon)
    const send = globalThis.fetch
    const isOver = () => vi.waitFor(() => expect(tasks()[0].isSuccess).toBe(true), soon)
    // The next request is answered by the server at once, but the answer is held until a message
    // has ended the task. The list that then arrives is older than what the store knows.
    vi.spyOn(globalThis, 'fetch').mockImplementationOnce(async (url, init) => {
      const response = await send(url, init)
      await isOver()
      return response
    })
    await store().getTasks(true)
    expect(tasks()[0].isSuccess).toBe(true)
  })

  test('stay when they were announced while an older list was on its way', async () => {
    const send = globalThis.fetch
    vi.spyOn(globalThis, 'fetch').mockImplementationOnce(async (url, init) => {
      const response = await send(url, init)
      const [task] = tasks()
      // Copied from the first task of the list, so at least one must be there. The message arrives
      // after the server has put its list together, which therefore lacks this task.
      const created = { ...task, id: 'new', traceId: 'new', state: TaskState.WAIT, isHidden: false }
      client.applyTaskMessage({ taskCreate: [created] })
      return response
    })
    const before = tasks().length
    await store().getTasks(true)
    expect(tasks()[0].id).toBe('new')
    expect(tasks()).toHaveLength(before + 1)
  })

  test('and the credits are right again after a break in the connection', async () => {
    const credits = () => client.useCreditsStore.getState().getUserPower()
    const before = credits()
    // Only intervals are faked. Timeouts keep running on the real clock, and intervals can be
    // moved on by two seconds at once below.
    vi.useFakeTimers({ toFake: ['setInterval'] })
    stopFollowing()
    // Following another name keeps the watch on the connection but misses this user's messages.
    // The boat can then reach the list only by the reload after the break.
    stopFollowing = client.followTasks('nobody')
    await run('a green boat')
    const { getConnectionId } = client.socketClient
    // The undefined is listed too, so that a moment without any connection does not pass for the
    // new one.
    const earlier = [getConnectionId(), undefined]
    page.platform.realtime.cut()
    await vi.waitFor(() => expect(earlier).not.toContain(getConnectionId()), soon)
    vi.advanceTimersByTime(2000)
    await vi.waitFor(() => expect(tasks()[0]?.images[0].inputs.texts).toEqual(['a green boat']), soon)
    expect(store().currentTaskId).toBe(tasks()[0].id)
    // The one run started here costs one credit, which shows up once the credits are fetched anew.
    await vi.waitFor(() => expect(credits()).toBe(before - 1), soon)
  })

  test('are reported once, whether the list or the message says first that they are over', async () => {
    // This test starts no run itself and relies on a finished one being in the list.
    const task = tasks().find(({ isSuccess }) => isSuccess) ?? expect.fail('nothing has been made')
    // Makes the finished run look like one started here and not yet reported: it has a start time,
    // and the noted picture ids are gone.
    client.taskContexts.note(task.traceId, { generateStartTime: Date.now(), imgIds: undefined })
    const count = () => client.useUserBehaviorStore.getState().generateSuccessCount
    const before = count()
    store().reset()
    await client.loadUserTasks()
    expect(count()).toBe(before + 1)
    // The same pictures are told of again, now by message, so the count has to stay where the list
    // has put it.
    client.applyTaskMessage({ taskState: [task] })
    expect(count()).toBe(before + 1)
  })

  test('that the server calls running for ever are over one day, and can be deleted', async () => {
    const { tasks: rows } = page.platform.world
    const [row] = Object.values(rows)
    // A copy of an existing row, with its own ids and a start ten minutes ago. The client is
    // expected to stop treating it as pending although the server's state has not changed.
    rows.endless = {
      ...row,
      id: '9'.repeat(19),
      traceId: 'endless',
      state: 30,
      startDate: Date.now() - 600_000,
    }
    await store().getTasks(true)
    expect(tasks()[0]).toMatchObject({ traceId: 'endless', isPending: false, isDone: true })
    expect(await store().deleteTasks([tasks()[0].id])).toBeUndefined()
  })

  test('leave with them', async () => {
    await client.loadUserTasks()
    expect(tasks().length).toBeGreaterThan(0)
    // Left without `await` on purpose: the request is under way while another user signs in, and
    // its late answer must not bring the first user's tasks back.
    const latePage = store().getTasks(true)
    await page.signIn('empty@example.com')
    await latePage
    expect(store()).toMatchObject({ tasks: [], entranceTask: null, currentTaskId: '' })
  })

  test('are deleted, and the next one is shown', async () => {
    await run('a boat to delete')
    await vi.waitFor(() => expect(tasks()[0].images[0].inputs.texts).toEqual(['a boat to delete']), soon)
    await vi.waitFor(() => expect(tasks()[0].isSuccess).toBe(true), soon)
    const [first, second] = tasks()
    // `deleteTasks` resolves to undefined when the task is gone, and to the server's message when
    // it refuses, as with `Not now` below.
    expect(await store().deleteTasks([first.id])).toBeUndefined()
    expect(store().currentTaskId).toBe(second.id)
    page.platform.faults.order({ path: 'task-pend/delete', code: 5, msg: 'Not now' })
    expect(await store().deleteTasks([second.id])).toBe('Not now')
    // `toBe` asks for the same object, so a refused deletion must leave the task untouched.
    expect(tasks()[0]).toBe(second)

    const send = globalThis.fetch
    const lossy = vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
      const reply = await send(url, init)
      // Thrown only after the server has answered, so the deletion has taken place and just the
      // reply is lost. The client has to end up without the task and without an error.
      if (String(url).includes('task-pend/delete')) throw new TypeError('connection lost')
      return reply
    })
    expect(await store().deleteTasks([second.id])).toBeUndefined()
    expect(tasks()).not.toContainEqual(expect.objectContaining({ id: second.id }))
    lossy.mockRestore()
  })
})

describe('messages', () => {
  // The ids build on each other: `task('1')` has the trace `trace-1` and the picture `1-image`,
  // whose file is `1-image.png`. Fields given last replace the defaults.
  const image = (id: string, fields: object = {}) => ({
    id,
    appId: 'a1',
    appVersionId: 'v',
    image: `${id}.png`,
    ...fields,
  })
  const task = (id: string, fields: object = {}) => ({
    id,
    traceId: `trace-${id}`,
    type: 10,
    state: 40,
    images: [image(`${id}-image`)],
    ...fields,
  })
  // The cast lets the tests send messages with just the fields they are about.
  const tell = (message: object) => client.applyTaskMessage(message as never)
  const ids = () => tasks().map(({ id }) => id)

  beforeEach(() => {
    store().reset()
    tell({ taskCreate: [task('1')] })
  })

  test('announce each task once and skip kinds of a later client', () => {
    tell({ taskCreate: [task('1'), task('2'), task('3', { type: 98 })] })
    tell({ taskCreate: [task('4', { isHidden: true })] })
    // Only task 2 is added, in front. Task 1 is known already, 3 has an unknown type and 4 is
    // hidden, and the current task stays the first one.
    expect(ids()).toEqual(['2', '1'])
    expect(store()).toMatchObject({ currentTaskId: '1', taskViewStatus: 'sidebar' })
  })

  test('change one task and give the others their times', () => {
    tell({ taskCreate: [task('2')] })
    // The list stands as 2, 1. The first entry of the message changes task 1 to state 30, while
    // task 2 keeps its 40 and takes only the time of 7.
    tell({ taskState: [task('1', { state: 30 }), task('2', { state: 10, processTime: 7 })] })
    expect(tasks()).toMatchObject([{ state: 40, processTime: 7 }, { state: 30 }])
    tell({ taskDelete: [{ taskId: '1' }] })
    // A deletion told by message leaves the task in its place and sets its state to 0.
    expect(tasks()[1].state).toBe(0)
  })

  test('tell of finished videos', () => {
    tell({ taskState: [task('1', { type: 14, state: 10 })] })
    expect(store().notifyTask?.id).toBe('1')
    store().closeNotifyIfExist('1')
    expect(store().notifyTask).toBeNull()
  })

  test('mark a picture while it is enhanced, and free it when that fails', () => {
    // The mark belongs on the picture of task 1, which the enhancement names as its related image,
    // not on the new picture of task 2.
    const enhancement = task('2', { type: 20, images: [image('new', { relatedImage: image('1-image') })] })
    const isEnhanced = () => tasks().find(({ id }) => id === '1')?.images[0].optimizedOperate
    tell({ taskCreate: [enhancement] })
    expect(isEnhanced()).toBe(true)
    tell({ taskState: [{ ...enhancement, state: 20 }] })
    expect(isEnhanced()).toBe(false)
  })

  test('show a published picture as published', () => {
    // The picture is found by its own id, with the run's trace id given as `tranceId`.
    tell({ imagePublish: [image('1-image', { tranceId: 'trace-1', state: 10 })] })
    expect(tasks()[0].images[0].state).toBe(10)
  })
})
