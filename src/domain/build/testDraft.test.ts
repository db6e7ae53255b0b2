/*
 * Runs drafts against a simulated platform, from the tap to the works that come of it. One page
 * and one set of client modules serve all the tests, while each test gets its own fork of the same
 * app, with an unsaved prompt and an answer filled in. The tests compare what the draft says
 * (`test`, `needTest`, `works`) with the tasks that the platform holds. Faults ordered from the
 * platform stand for refusals, failures and lost answers; they are cleared after each test.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, muteConsole, openClientPage } from '#/account/clientPage.fixture'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import type { JobResult } from '#/foundation/api/records/tasks'
import english from '../../../translations/en-US.json'
import type { FormDraft } from './form/formDraft'

const PATIENCE = { timeout: 15_000, interval: 50 }

// Who looks for something lost takes some time.
vi.mock('#/foundation/util/wait', () => ({
  // A wait of 2000 ms takes 100 here.
  wait: (ms: number) => new Promise(resolve => setTimeout(resolve, ms / 20)),
}))

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>
let draft: FormDraft

/**
 * Imports the modules when it is called, after `openClientPage` has resolved, so that none of them
 * is loaded from here before there is a page.
 */
async function loadClient() {
  const { createDraft } = await import('./createDraft')
  const { openApp } = await import('./openApp')
  const { formKind } = await import('./form/formDraft')
  const { testForm } = await import('./form/testForm')
  const { resumeTest } = await import('./testDraft')
  const { notedTests } = await import('./notedTests')
  const { changeItem } = await import('#/domain/forms/model/changeItems')
  const { PaymentLocation } = await import('#/analytics/purchases/commercialTracking')
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { useCreditsStore } = await import('#/account/useCreditsStore')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { contentEvents } = await import('#/foundation/events/contentEvents')
  const { followRun } = await import('#/domain/runs/start/RunAnswer')
  return {
    ...{ createDraft, openApp, formKind, testForm, resumeTest, notedTests, changeItem, PaymentLocation },
    ...{ publicationApi, useCreditsStore, useToastStore, contentEvents, followRun },
  }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
})
afterAll(() => page.close())

const state = () => draft.getState()
const run = () => client.testForm(draft, client.PaymentLocation.generateRemix)
const toast = () => client.useToastStore.getState().notices.at(-1)?.content
const credits = () => client.useCreditsStore.getState().getUserPower()
const tests = () => Object.values(page.platform.world.tasks).filter(({ appId }) => appId === state().app.id)
/**
 * A test that went well is removed, and one that failed stays with `isRunning` false; both count
 * as ended. So does a draft that has no test yet, so call this after the run has begun.
 */
const hasEnded = () => vi.waitFor(() => expect(state().test?.isRunning ?? false).toBe(false), PATIENCE)

async function open(id: string) {
  const { opened } = await client.openApp(client.formKind, id)
  if (opened) draft = client.createDraft(client.formKind, opened)
}

/** Fills in the run form's text. */
function answer(userValue: string) {
  const { formNode, changeFormNode } = draft.form.getState()
  const item = formNode.find(({ type }) => type === 'description') as FormItemOf<'description'>
  changeFormNode({ id: item.id, inputs: item.inputs.map(input => ({ ...input, userValue })) })
}

/** Changes the prompt that the creator has written around the answer. */
function write(text: string) {
  const item = state().content.find(({ type }) => type === 'description') as FormItemOf<'description'>
  // The escaped dollar sign puts a placeholder into the prompt: with an input called `x`, "A boat
  // of paper" becomes "A boat of paper, ${x}".
  const patch = { id: item.id, text: `${text}, \${${item.inputs[0].id}}` }
  draft.change(items => client.changeItem(items, patch), 'step')
}

beforeEach(async () => {
  // Pictures are not decoded here.
  vi.spyOn(HTMLImageElement.prototype, 'src', 'set').mockImplementation(function (this: HTMLImageElement) {
    // Sent in a later turn, so that handlers attached right after `src` is set still hear it.
    setTimeout(() => this.dispatchEvent(new Event('error')))
  })
  await page.signIn('plus@example.com')
  const source = Object.values(page.platform.world.apps).find(({ shortId }) => shortId === 'boat7')
  // A fork of its own lets `tests()` count from zero, whatever ran before.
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
  // Both calls begin before either is awaited, so the second meets the first one still running.
  const [first, second] = await Promise.all([run(), run()])
  expect([first.task, second.refused?.reason]).toEqual([tests()[0].traceId, 'running'])
  expect(page.platform.world.apps[state().app.id].form).toContain('A boat of paper')
  expect(state()).toMatchObject({ test: { isRunning: true }, needTest: true })
  await hasEnded()
  expect(state()).toMatchObject({ needTest: false, test: undefined })
  expect(state().works.items).toMatchObject([{ traceId: first.task, appVersionId: state().app.versionId }])
  expect(tests()).toHaveLength(1)
})

test('who changes the prompt meanwhile gets the result, and tests again', async () => {
  await run()
  // The edit comes after the run has taken its snapshot, so the result belongs to an older prompt:
  // it joins the works but leaves `needTest` set.
  write('A boat of glass')
  await hasEnded()
  expect(state().works.items).toHaveLength(1)
  expect(state().needTest).toBe(true)
})

test('the results of other jobs end nothing', async () => {
  const { task } = await run()
  const { socketClient } = await import('#/foundation/realtime/socketClient')
  const other: JobResult = { traceId: 'other', imageResp: [] }
  // Handed straight to the listeners, so nothing but the foreign `traceId` has to tell this result
  // from the awaited one.
  for (const hear of socketClient.getEventListeners('generate_image') ?? [])
    (hear as (message: object) => void)({ code: 0, msg: '', data: other })
  expect(state()).toMatchObject({ test: { isRunning: true }, needTest: true })
  await hasEnded()
  expect(state().works.items[0].traceId).toBe(task)
})

test.each([
  ['fail, please', undefined],
  ['forbidden', 310202],
])('a run that ends with "%s" leaves its reason, and its credits come back', async (words, code) => {
  // Both waits below compare with this figure: from 100 and a cost of 5, the credits go to 95 and
  // back to 100.
  const before = credits()
  answer(words)
  // The run is accepted and has a task. Its failure shows later in `test`, not as a refusal.
  expect((await run()).task).toBeDefined()
  await vi.waitFor(() => expect(credits()).toBe(before - state().app.cost), PATIENCE)
  await hasEnded()
  expect(state()).toMatchObject({ test: { problem: code ? { code } : {} }, needTest: true })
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
  // Loads the works before the fault is ordered, so the run does not depend on loading them
  // afterwards.
  await draft.refreshWorks()
  prepare()
  expect((await run()).refused?.reason).toBe(reason)
  expect(tests()).toHaveLength(0)
  // A refused run puts back the test that was there before, which here is none.
  expect([state().test, toast()]).toEqual([undefined, text])
})

test('a server that fails says so at once: nobody waits for what it has refused', async () => {
  await draft.refreshWorks()
  page.platform.faults.order({ path: 'images/test', status: 500 })
  // Starts after the works are loaded, so the 600 ms cover saving, the request and its refusal.
  const since = Date.now()
  expect((await run()).refused).toBeDefined()
  expect(Date.now() - since).toBeLessThan(600)
  expect([state().test, toast()]).toEqual([undefined, english.Common_Try_Later_Toast])
})

test('a run whose answer gets lost is found, however long it takes, and not paid for twice', async () => {
  // Whatever the platform puts off by more than 5 seconds comes after 2 real ones, the rest at
  // once. As waits are twenty times shorter here, those 2 seconds are like 40 to the client.
  vi.spyOn(page.platform, 'later').mockImplementation((seconds, action) => {
    setTimeout(action, seconds > 5 ? 2000 : 0)
  })
  page.platform.faults.order({ path: 'images/test', isAnswerLost: true })
  const { task } = await run()
  await hasEnded()
  // A single task shows that the run was looked for and not requested again.
  expect(tests().map(({ traceId }) => traceId)).toEqual([task])
  expect([state().works.items[0].traceId, state().needTest]).toEqual([task, false])
})

test('a run without an answer is found after the page was loaded anew', async () => {
  // The spy lets the call through, so the test is really noted and the moment can be awaited.
  const noted = vi.spyOn(client.notedTests, 'note')
  page.platform.faults.order({ path: 'images/test', isAnswerLost: true, waitMs: 300 })
  const { notedTests } = client
  void run()
  await vi.waitFor(() => expect(noted).toHaveBeenCalled(), PATIENCE)
  const { id } = state().app
  const test = notedTests.find(id)
  // An empty list means that the app is known to have no works; undefined would mean that nobody
  // knows, and rule out a search.
  expect([test?.known, test?.task]).toEqual([[], undefined])
  await hasEnded()

  // What the page before has noted is all that the new one has.
  if (test) notedTests.note(test)
  // The first request has been answered by now and is no longer waited for, so `resumeTest` has to
  // search by the note.
  await open(id)
  const resumed = client.resumeTest(draft)
  // Checked before awaiting: the test shows as running at once, and keeps the time at which it
  // first began.
  expect(state().test).toMatchObject({ isRunning: true, since: test?.since })
  await resumed
  expect(tests()).toHaveLength(1)
  expect(state()).toMatchObject({
    test: undefined,
    needTest: false,
    works: { items: [{ traceId: tests()[0].traceId }] },
  })
})

test('after a purchase it goes on with what is in the form then', async () => {
  const user = page.platform.world.users[await page.signIn('plus@example.com')]
  // Put back at the end, since the simulated world outlives this test.
  const kept = user.credits
  const setCredits = async (paid: number) => {
    user.credits = { free: 0, paid, one_time: 0 }
    await client.useCreditsStore.getState().fetchProperty()
  }
  await setCredits(0)
  const answers: (string | undefined)[] = []
  // The callback is called for the refusal and again for the run after the purchase, so `answers`
  // gets two entries.
  await client.followRun(run(), ({ task, refused }) => answers.push(refused?.reason ?? task))
  // Filled in after the refusal; finding it in the task shows that the form was read anew.
  answer('green')
  await setCredits(9)
  client.contentEvents.emit('purchased')
  await vi.waitFor(() => expect(answers).toEqual(['credits', tests()[0]?.traceId]), PATIENCE)
  expect(tests()[0].param).toContain('green')
  await hasEnded()
  user.credits = kept
})

test('a result whose message was lost is found after the app was opened anew', async () => {
  // No realtime message gets through, so the result has to be found in another way.
  vi.spyOn(page.platform.realtime, 'send').mockImplementation(() => {})
  const { task } = await run()
  await open(state().app.id)
  void client.resumeTest(draft)
  expect(state().test?.isRunning).toBe(true)
  await hasEnded()
  expect(state().works.items[0].traceId).toBe(task)
  // Awaited on its own, because `hasEnded` watches `test` alone.
  await vi.waitFor(() => expect(state().needTest).toBe(false), PATIENCE)
})
