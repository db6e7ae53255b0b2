/*
 * Tests the saving of an app through its editor: drafts are changed and saved while the fixture's
 * platform holds the stored apps and produces faults to order. One page and one set of modules
 * serve all tests, and beforeEach forks a new copy for each, which keeps their drafts and device
 * copies apart. Closing an editor and opening it again plays the part of a return to the app.
 * Expectations look at both ends, the state of the draft and the form text on the platform,
 * because a save may have arrived without the draft knowing it.
 */
import { act } from 'react'
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, muteConsole, openClientPage } from '#/account/clientPage.fixture'
import type { FormItem, FormItemOf } from '#/domain/forms/model/FormItem'
import english from '../../../translations/en-US.json'
import type { FormDraft } from './form/formDraft'

/**
 * Vitest's waitFor gives up after one second by default, which is as long as a draft waits for
 * further changes before it saves.
 */
const PATIENCE = { timeout: 15_000, interval: 100 }

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>
let forkId = ''

/**
 * The modules are imported dynamically so that beforeAll can open the page first. Static imports
 * would be evaluated before it runs; the type imports above leave nothing to evaluate.
 */
async function loadClient() {
  const { useOpenDraft } = await import('./useOpenDraft')
  const { formKind } = await import('./form/formDraft')
  const { createInput } = await import('#/domain/forms/prompt/createInput')
  const { changeItem } = await import('#/domain/forms/model/changeItems')
  const { isForkModified } = await import('./forkChanges')
  const { unsentSaves } = await import('./unsentSaves')
  const { appBuildApi } = await import('#/foundation/api/appBuildApi')
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { renderHook } = await import('#/foundation/renderView.fixture')
  return {
    ...{ useOpenDraft, formKind, createInput, changeItem, isForkModified, unsentSaves },
    ...{ appBuildApi, publicationApi, renderHook },
  }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('pro@example.com')
})
afterAll(() => page.close())

/**
 * Reads the form as the platform has it now, as JSON text. Call it anew after each save, as a kept
 * result doesn't follow.
 */
const stored = () => page.platform.world.apps[forkId]?.form ?? ''
const pause = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

/** The editor of the copy; `close` leaves it. */
async function openEditor() {
  const options = { appId: forkId, address: '/remix' }
  const { read, leave } = await client.renderHook(() => client.useOpenDraft(client.formKind, options))
  // A failure ends the wait too, so that refused apps can be tested. There is no draft then, and
  // `state`, `prompt` and `write` must not be called.
  await vi.waitFor(() => expect(read().draft ?? read().failure).toBeDefined(), PATIENCE)
  const draft = read().draft as FormDraft
  const state = () => draft.getState()
  // Earlier results lie below the address to which forms are saved. An ordered fault shall not meet them.
  if (draft) await vi.waitFor(() => expect(state().works.hasMore).toBe(false), PATIENCE)
  // Looked up at each call, since changes and reloads put new items into the content.
  const prompt = () => state().content.find(item => item.type === 'description') as FormItemOf<'description'>
  const write = (text: string) =>
    draft.change(items => client.changeItem(items, { id: prompt().id, text }), 'step')
  return { draft, state, prompt, write, failure: () => read().failure, close: leave }
}

beforeEach(async () => {
  // The source needs a description with a text: `prompt` looks for that item, and one test
  // rewrites the first "text" value in the stored JSON.
  const source = Object.values(page.platform.world.apps).find(
    ({ form, publication, formVersion }) =>
      publication && formVersion === 2 && form?.includes('"description"') && form.includes('"text":"'),
  )
  const { data } = await client.publicationApi.forkApp(source?.publication?.id ?? '')
  forkId = data.id
})
afterEach(() => {
  // A fault that was ordered more often than it was met would otherwise hit the next test.
  page.platform.faults.clear()
  vi.restoreAllMocks()
  muteConsole()
})

test('changes are saved together a second later, and the copy counts as changed', async () => {
  const { draft, state, write, close } = await openEditor()
  // The spy has no implementation of its own: saves still go through and are merely counted.
  const save = vi.spyOn(client.appBuildApi, 'saveApplication')
  expect(client.isForkModified(forkId)).toBe(false)
  for (const text of ['One', 'One lemon']) write(text)
  draft.rename('Lemons')
  expect(state().needTest).toBe(true)
  expect(client.isForkModified(forkId)).toBe(true)
  // Two texts and one new name make three edits. A save sets savedEdits to the number of edits it
  // was sent with, so 3 after a single call means that all went together.
  await vi.waitFor(() => expect(state().savedEdits).toBe(3), PATIENCE)
  expect(stored()).toContain('One lemon')
  expect(page.platform.world.apps[forkId].name).toBe('Lemons')
  expect(save).toHaveBeenCalledOnce()
  await close()
})

test('a save waits for the one before it, and takes what has come meanwhile', async () => {
  const { draft, write, close } = await openEditor()
  // Holds the first save for 400 ms, so that the second is asked for while it is still running.
  page.platform.faults.order({ path: 'v1/applications', waitMs: 400 })
  write('First')
  const first = draft.save()
  write('Second')
  const second = draft.save()
  // Written after the second save was asked for, yet part of it: a waiting save reads the state
  // only when the one before has ended.
  write('Third')
  expect(await first).toBe(true)
  expect(stored()).toContain('First')
  expect(await second).toBe(true)
  expect(stored()).toContain('Third')
  await close()
})

test('what was changed at the last moment arrives', async () => {
  const { write, close } = await openEditor()
  write('The last word')
  // Left long before the second is over that a change waits for, so the save comes from closing
  // the editor.
  await close()
  await vi.waitFor(() => expect(stored()).toContain('The last word'), PATIENCE)
})

test('a cut line loses nothing: the app is sent again, or when it is opened the next time', async () => {
  const { draft, state, write, close } = await openEditor()
  // Three silent requests: one for each of the two saves below, and one for the save that closing
  // starts.
  page.platform.faults.order({ path: 'v1/applications', isSilent: true, times: 3 })
  write('Written in a tunnel')
  expect(await draft.save()).toBe(false)
  expect(await draft.save()).toBe(false)
  // The browser still counts as online, so the stage is 'failed' and not 'offline'.
  expect(state().saving).toBe('failed')
  await close()
  // Closing doesn't wait for its save. This gives it time to fail and use up the last fault, which
  // would otherwise meet the next opening.
  await pause(300)
  expect(stored()).not.toContain('tunnel')
  const again = await openEditor()
  expect(again.prompt().text).toBe('Written in a tunnel')
  await again.close()
})

test('changes that are refused when the app is opened again are still there, and sent the next time', async () => {
  const { draft, write, close } = await openEditor()
  // One fault is for the save below, the other for the one on closing.
  page.platform.faults.order({ path: 'v1/applications', isSilent: true, times: 2 })
  write('Written in a storm')
  await draft.save()
  await close()
  await pause(300)
  vi.spyOn(client.appBuildApi, 'saveApplication').mockResolvedValueOnce({ code: 500, msg: 'Busy' } as never)
  // The first opening meets the one refusal: the text is shown from the device but isn't stored.
  // By the second it has been sent, as the mock answers only once.
  for (const isStored of [false, true]) {
    const again = await openEditor()
    expect(again.prompt().text).toBe('Written in a storm')
    expect(stored().includes('storm')).toBe(isStored)
    await again.close()
  }
})

test('a save that arrived without an answer is no obstacle for the next', async () => {
  const { draft, write, close } = await openEditor()
  // The platform stores this save, but its answer never reaches the draft, which goes on building
  // on the older revision.
  page.platform.faults.order({ path: 'v1/applications', isAnswerLost: true })
  write('Heard')
  expect(await draft.save()).toBe(false)
  expect(stored()).toContain('Heard')
  write('Heard twice')
  // The platform calls this save outdated, but names a revision that the draft itself has sent.
  // The request is then repeated on top of that revision instead of asking the creator.
  expect(await draft.save()).toBe(true)
  expect(stored()).toContain('Heard twice')
  await close()
})

test('what a page has sent in its last moment is no change from elsewhere', async () => {
  const { draft, state, write, close } = await openEditor()
  write('The last word')
  await draft.save()
  const { id: appId, name, revision = '' } = state().app
  await close()
  // Leaves a copy on the device with the revision that the platform already has, as if the page
  // had ended after its save arrived and before the copy was dropped.
  client.unsentSaves.keep(appId, { body: { appId, name, form: stored(), revision, builtOn: '' }, sent: [] })
  const again = await openEditor()
  expect(again.prompt().text).toBe('The last word')
  expect(isAsked()).toBe(false)
  await again.close()
})

test('a save that arrives while its app is opened again is there', async () => {
  const { write, close } = await openEditor()
  // Taken before the spies are set, so that the mocks below can call the real functions.
  const { getApplication, saveApplication } = client.appBuildApi
  let send = () => {}
  // The promise runs its function at once, so `send` is the real resolver before either mock is
  // called.
  const isRead = new Promise<void>(resolve => {
    send = resolve
  })
  vi.spyOn(client.appBuildApi, 'saveApplication').mockImplementationOnce(body =>
    isRead.then(() => saveApplication(body)),
  )
  // Forces the order: the app is read in its old state, then the held save is let go, and the old
  // answer is handed over only when the device copy is gone, which means that the save has
  // succeeded.
  vi.spyOn(client.appBuildApi, 'getApplication').mockImplementationOnce(async id => {
    const reply = await getApplication(id)
    send()
    await vi.waitFor(async () => expect(await client.unsentSaves.find(forkId)).toBeUndefined(), PATIENCE)
    return reply
  })
  write('Just in time')
  await close()
  const again = await openEditor()
  expect(again.prompt().text).toBe('Just in time')
  await again.close()
})

test('nobody is asked which version counts because of an answer that a save of ours has overtaken', async () => {
  const { draft, state, write, close } = await openEditor()
  write('The first word')
  await draft.save()
  const { id: appId, name, revision: builtOn } = state().app
  await close()
  const form = stored().replace('first', 'second')
  // The kept save builds on the revision that the platform really has, so it can be sent without a
  // conflict.
  client.unsentSaves.keep(appId, { body: { appId, name, form, revision: 'second', builtOn }, sent: [] })
  const { getApplication } = client.appBuildApi
  vi.spyOn(client.appBuildApi, 'getApplication').mockImplementationOnce(async id => {
    const reply = await getApplication(id)
    // Only the answer is made older. Compared with it alone, the kept save would seem to build on
    // a version from elsewhere.
    return { ...reply, data: { ...reply.data, revision: 'before' } }
  })
  const again = await openEditor()
  expect(again.prompt().text).toBe('The second word')
  expect(isAsked()).toBe(false)
  await again.close()
})

/**
 * Finds the button by its exact English label. Without a match nothing is clicked, and the wait
 * that follows in the test runs out.
 */
const answer = (key: 'Build_Conflict_Own' | 'Build_Conflict_Other') =>
  act(async () => {
    const buttons = Array.from(document.querySelectorAll('dialog button'))
    const button = buttons.find(({ textContent }) => textContent === english[key]) as HTMLElement | undefined
    button?.click()
  })
const isAsked = () => document.querySelector('dialog[open]') !== null

test.each([
  ['Build_Conflict_Own', 'On the phone'],
  ['Build_Conflict_Other', 'On the sofa'],
] as const)(
  'an app that changed in two places at once becomes what its creator says: %s',
  async (choice, text) => {
    // Both editors open the same revision. The sofa saves first, so the phone's save builds on an
    // outdated one, and the revision in the reply is none that the phone has sent.
    const phone = await openEditor()
    const sofa = await openEditor()
    sofa.write('On the sofa')
    await sofa.draft.save()
    phone.write('On the phone')
    expect(await phone.draft.save()).toBe(false)
    expect(stored()).toContain('On the sofa')
    await vi.waitFor(() => expect(isAsked()).toBe(true))
    await answer(choice)
    // Own changes are settled by a second save on the other's revision, the other version by
    // replacing the draft. Either way no edit may be left unsaved.
    await vi.waitFor(() => expect(phone.state().savedEdits).toBe(phone.state().edits), PATIENCE)
    await vi.waitFor(() => expect(phone.prompt().text).toBe(text), PATIENCE)
    expect(stored()).toContain(text)
    expect(phone.state().saving).not.toBe('outdated')
    await phone.close()
    await sofa.close()
  },
)

test('what could not be sent waits for its creator’s word if the app was changed elsewhere since', async () => {
  const train = await openEditor()
  page.platform.faults.order({ path: 'v1/applications', isSilent: true, times: 2 })
  train.write('In a tunnel')
  await train.draft.save()
  await train.close()
  await pause(300)
  const app = page.platform.world.apps[forkId]
  // Changes the app behind the editor's back. The new revision matters as much as the text: the
  // kept save was built on the one before.
  app.form = stored().replace(/"text":"[^"]*"/, '"text":"On the sofa"')
  app.revision = 'sofa'

  // Not awaited yet, because the opening ends only after the question has been answered.
  const opening = openEditor()
  await vi.waitFor(() => expect(isAsked()).toBe(true), PATIENCE)
  expect(stored()).toContain('On the sofa')
  await answer('Build_Conflict_Own')
  const again = await opening
  expect(again.prompt().text).toBe('In a tunnel')
  await again.close()
})

test('who comes back goes on with what another tab has made of the app', async () => {
  const { draft, state, prompt, write, failure, close } = await openEditor()
  write('From this tab')
  await draft.save()
  const { content } = state()
  const comeBack = () => act(async () => document.dispatchEvent(new Event('visibilitychange')))
  const open = vi.spyOn(client.appBuildApi, 'getApplication')
  await comeBack()
  await vi.waitFor(() => expect(open).toHaveResolved(), PATIENCE)
  // Leaves time for a wrong replacement to show. The revision is unchanged, so the content must
  // stay the very same object.
  await pause(200)
  expect(state().content).toBe(content)

  const app = page.platform.world.apps[forkId]
  app.form = stored().replace('this tab', 'the other tab')
  app.revision = 'other'
  await comeBack()
  await vi.waitFor(() => expect(prompt().text).toBe('From the other tab'), PATIENCE)

  delete page.platform.world.apps[forkId]
  await comeBack()
  await vi.waitFor(() => expect(failure()).toBe('deleted'), PATIENCE)
  await close()
})

test('an app that was deleted elsewhere says so at once', async () => {
  const { draft, write, failure, close } = await openEditor()
  delete page.platform.world.apps[forkId]
  write('Too late')
  // The refusal discards the draft, so closing has nothing left to send. `act` lets the hook
  // render the failure before it is read.
  await act(async () => expect(await draft.save()).toBe(false))
  expect(failure()).toBe('deleted')
  await close()
})

test('what was filled in to try an app is there again after a reload, where it still fits', async () => {
  const before = await openEditor()
  const input = client.createInput([], { defaultName: 'input', idPrefix: 'description' })
  const ask = (title: string) => (items: FormItem[]) =>
    client.changeItem(items, { id: before.prompt().id, isLock: false, inputs: [{ ...input, title }] })
  before.draft.change(ask('Who?'), 'step')
  const { changeFormNode } = before.draft.form.getState()
  changeFormNode({ id: before.prompt().id, inputs: [{ ...input, title: 'Who?', userValue: 'Grandma' }] })
  // Has the answers kept at once instead of after the pause of 500 ms, while the question is still
  // 'Who?'.
  window.dispatchEvent(new Event('pagehide'))
  before.draft.change(ask('Who is it?'), 'step')
  await before.draft.save()
  // The page has gone without closing its editor.
  before.draft.setState({ isClosed: true })
  // The draft is already marked as closed, so leaving doesn't replace the kept answers with those
  // to the new question.
  await before.close()

  const again = await openEditor()
  const asked = again.state().runForm.find(({ id }) => id === again.prompt().id)
  expect(asked).toMatchObject({ inputs: [{ title: 'Who is it?', userValue: 'Grandma' }] })
  await again.close()
})

test('an app that was given up is not missed when its last save fails', async () => {
  const { draft, prompt, write, close } = await openEditor()
  page.platform.faults.order({ path: 'v1/applications', isSilent: true, waitMs: 200 })
  const before = prompt().text
  write('For nothing')
  const saving = draft.save()
  // Counts all edits as saved while the request is still on its way. When that fails, nothing is
  // unsaved, and so no copy goes to the device.
  draft.discard()
  await close()
  await saving
  const again = await openEditor()
  expect(again.prompt().text).toBe(before)
  await again.close()
})

test.each([
  ['that cannot be read', { form: '{"broken' }, 'unreadable'],
  ['of another kind', { type: 'node' }, 'noPermission'],
] as const)('an app %s is left alone', async (_, fields, failure) => {
  Object.assign(page.platform.world.apps[forkId], fields)
  // Read after the fields were changed, so that even the broken text has to survive unchanged.
  const before = stored()
  const editor = await openEditor()
  expect(editor.failure()).toBe(failure)
  await editor.close()
  expect(stored()).toBe(before)
})

test('the editor stays through a new sign-in, and ends when somebody else comes', async () => {
  const { write, failure, close } = await openEditor()
  const { useUserStore } = await import('#/account/useUserStore')
  const { userState } = useUserStore.getState()
  const signIn = (state: typeof userState) => act(async () => useUserStore.setState({ userState: state }))
  await signIn({})
  // Signing in again triggers the save of what was written in between.
  write('Written while the session had ended')
  await signIn(userState)
  await vi.waitFor(() => expect(stored()).toContain('session had ended'), PATIENCE)
  expect(failure()).toBeUndefined()
  await signIn({ ...userState, userId: '7' })
  write('Written by somebody else')
  expect(failure()).toBe('noPermission')
  // Longer than the second after which a change is saved, so a save in the wrong name would have
  // shown by now.
  await pause(1300)
  expect(stored()).not.toContain('somebody else')
  await signIn(userState)
  await close()
})
