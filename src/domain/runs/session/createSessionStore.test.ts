/*
 * Runs the real session store against a simulated page and platform, with one signed-in user for
 * all tests. Faults are ordered per path to delay or silence an answer, and are cleared before
 * each test so that none reaches the next. Most tests look at what load leaves in the state after
 * races, lost connections and apps that can't be shown; the last one checks the price.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * Imported only once the page is open, as the store brings in formDrafts, which reads its storage
 * and listens on window as soon as it is loaded.
 */
async function loadClient() {
  const { createSessionStore } = await import('./createSessionStore')
  return { createSessionStore }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('free@example.com')
})
afterAll(() => page.close())
beforeEach(() => page.platform.faults.clear())

async function open(shortId: string) {
  const store = client.createSessionStore()
  await store.getState().load(shortId, { showCommentTotalNum: true })
  return store
}

describe('opening an app', () => {
  test('and going on to another one shows the second, whichever answer comes last', async () => {
    const store = client.createSessionStore()
    // The answer for boat7 is held back by 200 ms, so it arrives after that for felt3 although it
    // was asked for first.
    page.platform.faults.order({ path: 'publications/boat7', waitMs: 200 })
    const first = store.getState().load('boat7')
    await store.getState().load('felt3')
    // Without this wait the test would end before the late answer had its chance to overwrite the
    // second app.
    await first
    const { app, isLoading } = store.getState()
    expect(app?.resource.shortId).toBe('felt3')
    expect(isLoading).toBe(false)
  })

  test('keeps what was entered while it was loading', async () => {
    const store = await open('boat7')
    const reload = store.getState().load('boat7')
    const [item] = store.getState().formNode
    // Narrows the type, so that inputs can be read below.
    if (item.type !== 'description') throw new Error('The app asks for a text')
    const inputs = item.inputs.map(input => ({ ...input, userValue: 'a green whale' }))
    // Happens between the start of the reload and its answer: the moment in which an entry could
    // be lost.
    store.getState().changeFormNode({ id: item.id, inputs })
    await reload
    expect(store.getState().formNode[0]).toMatchObject({ inputs: [{ userValue: 'a green whale' }] })
  })

  test('again without a connection leaves what is on the screen', async () => {
    const store = await open('boat7')
    const { app, formNode } = store.getState()
    page.platform.faults.order({ path: 'publications/boat7', isSilent: true })
    await store.getState().load('boat7')
    // The same app and form as before, and loading has ended although no answer came.
    expect(store.getState()).toMatchObject({ app, formNode, isLoading: false })
  })

  test('without a connection says so, and can be tried again', async () => {
    page.platform.faults.order({ path: 'publications/boat7', isSilent: true })
    const store = await open('boat7')
    // A failed first load counts as inited too; the problem tells it apart from an app that
    // doesn't exist.
    expect(store.getState()).toMatchObject({ inited: true, problem: expect.any(String) })
    await store.getState().load('boat7')
    expect(store.getState()).toMatchObject({ app: { name: 'Harbour in Blue' }, problem: undefined })
  })

  // Here the server does answer, so problem stays undefined. toEqual treats that like a missing
  // key, which is why it isn't listed below.
  test.each(['nood1', 'kale3', 'gone0'])('%s, which cannot be shown, leaves nothing', async shortId => {
    const { app, formNode, inited, isLoading, problem } = (await open(shortId)).getState()
    expect({ app, formNode, inited, isLoading, problem }).toEqual({
      app: undefined,
      formNode: [],
      inited: true,
      isLoading: false,
    })
  })
})

test('a run costs its credits for each result, times the resolution', async () => {
  const store = await open('hous9')
  expect(store.getState().getCost()).toBe(40)
  store.getState().setResultCount(2)
  store.getState().setActiveResolution(3)
  // 40 credits × resolution 3 × 2 results = 240. The 40 above is the same sum with one result at
  // the default resolution.
  expect(store.getState().getCost()).toBe(240)
})
