/*
 * Runs `publishRemix` in a client page whose platform is simulated, so that requests can be made
 * to fail on order. Before each test a signed-in user copies an app, changes its prompt, renames
 * it and completes a trial run, which leaves `draft` ready to be published. The tests then disturb
 * the publishing, by faults or by closing the draft, and compare the draft, the simulated server
 * and the event queue with what is expected. The page and the loaded modules are shared by all
 * tests here, while the draft is made anew.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, muteConsole, openClientPage } from '#/account/clientPage.fixture'
import type { FormDraft } from '#/domain/build/form/formDraft'
import type { FormItemOf } from '#/domain/forms/model/FormItem'

/**
 * For `vi.waitFor`: look every 50 ms and give up after 15 seconds.
 */
const PATIENCE = { timeout: 15_000, interval: 50 }

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>
let draft: FormDraft

/**
 * The modules come in by dynamic import because they must be evaluated after `openClientPage` has
 * run. Static imports would run their top-level code before the page exists.
 */
async function loadClient() {
  const { createDraft } = await import('#/domain/build/createDraft')
  const { openApp } = await import('#/domain/build/openApp')
  const { formKind } = await import('#/domain/build/form/formDraft')
  const { changeItem } = await import('#/domain/forms/model/changeItems')
  const { runTrial } = await import('../trial/runTrial')
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { publishRemix } = await import('./publishRemix')
  return { createDraft, openApp, formKind, changeItem, runTrial, publicationApi, publishRemix }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
})
afterAll(() => page.close())

/**
 * Reads the store at each call. A state object kept from earlier would not show later changes.
 */
const state = () => draft.getState()

/** A copy that was changed, tried and named. */
beforeEach(async () => {
  // Pictures are not decoded here: no cover tells its colour.
  vi.spyOn(HTMLImageElement.prototype, 'src', 'set').mockImplementation(function (this: HTMLImageElement) {
    // The event comes in a later task, as with a real picture, so handlers attached after `src`
    // was set still hear it.
    setTimeout(() => this.dispatchEvent(new Event('error')))
  })
  await page.signIn('plus@example.com')
  const source = Object.values(page.platform.world.apps).find(({ shortId }) => shortId === 'boat7')
  const { data } = await client.publicationApi.forkApp(source?.publication?.id ?? '')
  const { opened } = await client.openApp(client.formKind, data.id)
  if (!opened) return
  draft = client.createDraft(client.formKind, opened)
  const prompt = opened.content.find(({ type }) => type === 'description') as FormItemOf<'description'>
  const [input] = prompt.inputs
  // The backslash keeps the first `${` as plain text, and the inner one is filled in. An input
  // with the id `k1` gives `Of paper: ${k1}`.
  const patch = { id: prompt.id, text: `Of paper: \${${input.id}}` }
  draft.change(items => client.changeItem(items, patch), 'step')
  draft.form.getState().changeFormNode({ id: prompt.id, inputs: [{ ...input, userValue: 'blue' }] })
  draft.rename('Paper boats')
  await client.runTrial(draft)
  // The changes above call for a trial. The draft is ready once no test is left in it and none is
  // needed any more.
  await vi.waitFor(() => expect(state()).toMatchObject({ test: undefined, needTest: false }), PATIENCE)
})
afterEach(() => {
  // The platform outlives a test, so faults that were not used up would hit the next one.
  page.platform.faults.clear()
  vi.restoreAllMocks()
  muteConsole()
})

const REQUEST = '/publish'
const LOOK = 'publications/appId'

// After the name and the faults, each row tells whether publishing resolves and whether the draft
// stops counting as a first publish. The last row needs both: the call fails, yet the app may be
// out, so the draft must already be kept.
test.each([
  ['the answer gets lost', [{ path: REQUEST, isAnswerLost: true }], true, true],
  ['the app cannot be shown afterwards', [{ path: LOOK, status: 500, times: 9 }], true, true],
  ['the server refuses', [{ path: REQUEST, code: 5 }], false, false],
  [
    'the line is dead, so that nobody knows',
    [
      { path: REQUEST, isAnswerLost: true },
      { path: LOOK, isSilent: true },
    ],
    false,
    true,
  ],
])('%s', async (_name, faults, isSuccess, isKept) => {
  for (const fault of faults) page.platform.faults.order(fault)
  const { app, works } = state()
  const [work] = works.items
  const cover = { id: work.id ?? '', url: 'cover.jpg' }
  // Turns a rejection into `false`, so that both endings compare as booleans and the same call can
  // be repeated below.
  const publish = () =>
    client.publishRemix(draft, { cover, permission: 'only_me' }).then(
      () => true,
      () => false,
    )
  expect(await publish()).toBe(isSuccess)
  // What may be published is not deleted by leaving the editor.
  expect(state().app.isFirstPublish).toBe(!isKept)

  // With the line in order again, a failed attempt must succeed when repeated. Whatever the row,
  // the server ends up with the same published app.
  page.platform.faults.clear()
  if (!isSuccess) expect(await publish()).toBe(true)
  expect(page.platform.world.apps[app.id]).toMatchObject({ state: 10, publication: { visibility: 10 } })
})

test('an app counts for its creator also when they have left the editor meanwhile', async () => {
  const { EventLogger } = await import('#/analytics/queue/EventLogger')
  const { app, works } = state()
  const [work] = works.items
  // Not awaited yet: the draft has to be closed while publishing is still under way.
  const end = client.publishRemix(draft, {
    cover: { id: work.id ?? '', url: 'cover.jpg' },
    permission: 'anyone',
  })
  // This flag turns before the whole call ends, which gives the moment to leave. The success event
  // must be queued all the same.
  await vi.waitFor(() => expect(state().app.isFirstPublish).toBe(false), PATIENCE)
  draft.setState({ isClosed: true })
  await end
  expect(EventLogger.getEventQueue()).toContainEqual(
    expect.objectContaining({
      action: 'app_publish_success',
      properties: expect.objectContaining({ app_id: app.id, filter_level: 2, generate_success_count: 1 }),
    }),
  )
})
