/*
 * Runs the detail store against a simulated page and server, whose answers can be delayed,
 * silenced or refused through `page.platform.faults`. One page and one set of client modules serve
 * all tests, while each test makes its own stores. Ordered faults are cleared before each test,
 * but event listeners are not, so tests that subscribe also unsubscribe.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * Called after `openClientPage` has resolved. Static imports of these modules would be evaluated
 * before the simulated page exists.
 */
async function loadClient() {
  const { createAppDetailStore } = await import('./useAppDetailStore')
  const { followAppEvents } = await import('./followAppEvents')
  const { contentEvents } = await import('#/foundation/events/contentEvents')
  const { EventLogger } = await import('#/analytics/queue/EventLogger')
  return { createAppDetailStore, followAppEvents, contentEvents, EventLogger }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('free@example.com')
})
afterAll(() => page.close())
beforeEach(() => page.platform.faults.clear())

/**
 * Asks for the comment total as well, which the test of outside events needs: `followAppEvents`
 * leaves an unknown total alone.
 */
async function open(shortId: string) {
  const store = client.createAppDetailStore()
  await store.getState().loadData(shortId, { showCommentTotalNum: true })
  return store
}

describe('opening an app', () => {
  test('and going on to another one shows the second, whichever answer comes last', async () => {
    const store = client.createAppDetailStore()
    // Holds back the first app's answer by 200 ms, so that it arrives after the second app's.
    page.platform.faults.order({ path: 'publications/boat7', waitMs: 200 })
    const first = store.getState().loadData('boat7')
    await store.getState().loadData('felt3')
    // Waits for the late answer too; otherwise the checks would run before it had a chance to
    // overwrite the second app.
    await first
    const { appDetail, makeGenerateParams, isLoading } = store.getState()
    expect(appDetail?.resource.shortId).toBe('felt3')
    expect(makeGenerateParams()).toMatchObject({ appId: appDetail?.resource.id })
    expect(isLoading).toBe(false)
  })

  test('keeps what was entered while it was loading', async () => {
    const store = await open('boat7')
    // Deliberately not awaited: the text below is entered while this second load is still under
    // way.
    const reload = store.getState().loadData('boat7')
    const [item] = store.getState().formNode
    // Narrows the item's type so that `inputs` can be read, and fails with a clear message if the
    // sample app changes.
    if (item.type !== 'description') throw new Error('The app asks for a text')
    const inputs = item.inputs.map(input => ({ ...input, userValue: 'a green whale' }))
    store.getState().changeFormNode({ id: item.id, inputs })
    await reload
    expect(store.getState().makeGenerateParams()).toMatchObject({
      description: [{ value: 'a green whale' }],
    })
  })

  test('again without a connection leaves what is on the screen', async () => {
    const store = await open('boat7')
    const { appDetail, formNode } = store.getState()
    page.platform.faults.order({ path: 'publications/boat7', isSilent: true })
    await store.getState().loadData('boat7')
    // Comparing with the values read before the silent reload shows that neither the app nor the
    // user's form was emptied, and that loading has ended.
    expect(store.getState()).toMatchObject({ appDetail, formNode, isLoading: false })
  })

  test('without a connection says so, and can be tried again', async () => {
    page.platform.faults.order({ path: 'publications/boat7', isSilent: true })
    const store = await open('boat7')
    // `inited` is true after a failure as well; `problem` is what tells this apart from an app
    // that cannot be shown.
    expect(store.getState()).toMatchObject({ inited: true, problem: expect.any(String) })
    // No fault is cleared in between: the test counts on the ordered one having been used up by
    // the first load.
    await store.getState().loadData('boat7')
    expect(store.getState()).toMatchObject({ appDetail: { name: 'Harbour in Blue' }, problem: undefined })
  })

  test.each(['nood1', 'kale3', 'gone0'])('%s, which cannot be shown, leaves nothing', async shortId => {
    const { appDetail, formNode, inited, isLoading, problem } = (await open(shortId)).getState()
    // `toEqual` treats a missing key like `undefined`, so leaving out `problem` here still
    // requires that none is set.
    expect({ appDetail, formNode, inited, isLoading, problem }).toEqual({
      appDetail: undefined,
      formNode: [],
      inited: true,
      isLoading: false,
    })
  })
})

test('a like that the server refuses goes back and is announced to nobody', async () => {
  const store = await open('boat7')
  const before = store.getState().appDetail
  const announce = vi.fn()
  client.contentEvents.on('appLiked', announce)
  // Meant for the first like alone; the second one below has to reach the server and succeed.
  page.platform.faults.order({ path: '/favorite', code: 1 })
  store.getState().likeApp()
  // Checked without waiting, since the like has to show at once, before the server's answer.
  expect(store.getState().appDetail?.isFavored).toBe(!before?.isFavored)
  // The whole app is compared, so the like total has to return to its old value along with the
  // flag.
  await vi.waitFor(() => expect(store.getState().appDetail).toEqual(before))
  expect(announce).not.toHaveBeenCalled()

  store.getState().likeApp()
  await vi.waitFor(() => expect(announce).toHaveBeenCalledOnce())
  expect(announce.mock.calls[0][0]).toMatchObject({ appId: before?.id, isLiked: !before?.isFavored })
  client.contentEvents.off('appLiked', announce)
})

test('what happens elsewhere changes only the app that it is about', async () => {
  const [boat, toy] = [await open('boat7'), await open('felt3')]
  // Both stores listen to the same events, which is what makes the unchanged second app a real
  // check.
  const stops = [boat, toy].map(client.followAppEvents)
  const read = (store: typeof boat) => {
    const { id = '', commentTotalNum = 0, generateTotal = 0, user } = store.getState().appDetail ?? {}
    return { id, commentTotalNum, generateTotal, followType: user?.followType }
  }
  const [boatBefore, toyBefore] = [read(boat), read(toy)]
  const { contentEvents } = client
  contentEvents.emit('commentAdded', { relatedResourceId: boatBefore.id })
  contentEvents.emit('commentAdded', { relatedResourceId: boatBefore.id })
  // Two comments added and one deleted leave the total one higher, as expected below.
  contentEvents.emit('commentDeleted', { relatedResourceId: boatBefore.id, commentId: '1', countdown: 1 })
  contentEvents.emit('appRun', { id: boatBefore.id, count: 2 })
  contentEvents.emit('followChanged', {
    followId: boat.getState().appDetail?.user.userId ?? '',
    followType: 20,
  })
  expect(read(boat)).toEqual({
    ...boatBefore,
    commentTotalNum: boatBefore.commentTotalNum + 1,
    generateTotal: boatBefore.generateTotal + 2,
    followType: 20,
  })
  expect(read(toy)).toEqual(toyBefore)
  // `contentEvents` is shared by the whole file, so these stores would otherwise go on following
  // later tests.
  for (const stop of stops) stop()
})

test('the run that locks an app is reported with the reason, once', async () => {
  const send = vi.spyOn(client.EventLogger, 'addEventToQueue')
  // Searches the recorded calls anew each time, so the same helper serves before and after the
  // limit is reached.
  const findReports = () =>
    send.mock.calls.map(([record]) => JSON.stringify(record)).filter(text => text.includes('app_lock_reason'))
  const store = await open('boat7')
  const { appDetail, incGenerateTotal } = store.getState()
  // Brings the total to exactly 2, whatever the sample app starts with: from 0 it adds 2, from 5
  // it takes away 3.
  incGenerateTotal(2 - Number(appDetail?.generateTotal))
  expect(findReports()).toEqual([])
  // The first call goes from 2 to 3 and triggers the report; the second goes to 4 and must not add
  // another.
  incGenerateTotal()
  incGenerateTotal()
  expect(findReports()).toEqual([expect.stringContaining('generate_reach3limit')])
})

test('a run costs its credits for each result, times the resolution', async () => {
  const store = await open('hous9')
  expect(store.getState().getCost()).toBe(40)
  store.getState().setResultCount(2)
  store.getState().setActiveResolution(3)
  // 40 credits for one result, times 2 results, times 3 for the resolution, makes 240.
  expect(store.getState().getCost()).toBe(240)
  store.getState().resetStore()
  // `resetStore` empties the screen but keeps the chosen number of results, so this is still 2.
  expect(store.getState().resultCount).toBe(2)
})
