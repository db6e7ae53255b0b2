/*
 * Drives the app editor, its store and its automatic saving against a simulated platform, and
 * checks what ends up in the stored form when saves are slow, overlap or fail. The client modules
 * are loaded once, after the page is open, so the tests share one store. Before each test a
 * published app is forked, and that copy is the one edited. Edits go in through the store, while
 * results are read from the platform's own data. A test closes its editor at the end, because an
 * open one would carry its state and unsaved edits into the next.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import type { FormItemOf } from '#/domain/forms/model/FormItem'

/**
 * No clock is faked here, so waits take real time: vi.waitFor asks every 100 ms and gives up after
 * 15 seconds instead of its default of one.
 */
const PATIENCE = { timeout: 15_000, interval: 100 }

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>
let forkId = ''

/**
 * Imports inside a function run only when it is called. Static imports would evaluate the store
 * and the API modules before openClientPage has prepared the page.
 */
async function loadClient() {
  const { AppBuildLoader } = await import('./AppBuildLoader')
  const { AppPageLoadFailStatus, AutoSaveRequestStatus, isForkModified, useBuildStore } = await import(
    './useBuildStore'
  )
  const { autoSave } = await import('./autoSave')
  const { appBuildApi } = await import('#/foundation/api/appBuildApi')
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { renderView } = await import('#/foundation/renderView.fixture')
  return {
    AppBuildLoader,
    AppPageLoadFailStatus,
    AutoSaveRequestStatus,
    appBuildApi,
    autoSave,
    isForkModified,
    publicationApi,
    renderView,
    useBuildStore,
  }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('pro@example.com')
})
afterAll(() => page.close())

const state = () => client.useBuildStore.getState()
/**
 * Looked up anew at each call, because an update replaces the item in the store. It needs an open
 * app with a description item; the cast hides a missing one from the compiler.
 */
const prompt = () => state().buildData.find(item => item.type === 'description') as FormItemOf<'description'>
const stored = () => page.platform.world.apps[forkId]?.form ?? ''
/**
 * Changes the store only. The form reaches the platform later, through automatic saving, flush()
 * or the closing of the editor.
 */
const write = (text: string) =>
  state().buildDispatch({ type: 'updateItem', payload: { id: prompt().id, text } })

/** The editor of an app; the returned function closes it. */
async function openEditor(appId = forkId) {
  const [onSuccess, onError] = [vi.fn(), vi.fn()]
  const view = await client.renderView(
    <client.AppBuildLoader appId={appId} address="/remix" onSuccess={onSuccess} onError={onError} />,
  )
  // Success and failure both count as the end of opening, so tests of broken or deleted apps can
  // use this helper and then look at onError. Were both called, the sum would be 2 and the wait
  // would time out.
  await vi.waitFor(() => expect(onSuccess.mock.calls.length + onError.mock.calls.length).toBe(1), PATIENCE)
  // Earlier results lie below the address to which forms are saved. An ordered fault shall not meet them.
  if (onSuccess.mock.calls.length)
    await vi.waitFor(() => expect(state().genHistoryData.hasMore).toBe(false), PATIENCE)
  return { onError, close: view.leave }
}

beforeEach(async () => {
  // The tests need a prompt to edit, so the source has to be published, of form version 2, and
  // hold a description item as well as some text field with a string in it.
  const source = Object.values(page.platform.world.apps).find(
    ({ form, publication, formVersion }) =>
      publication && formVersion === 2 && form?.includes('"description"') && form.includes('"text":"'),
  )
  const { data } = await client.publicationApi.forkApp(source?.publication?.id ?? '')
  forkId = data.id
})

test('changes are saved together a second later, and the copy counts as changed', async () => {
  const editor = await openEditor()
  // The spy has no implementation of its own: calls still reach the platform and are merely
  // counted.
  const save = vi.spyOn(client.appBuildApi, 'saveApplication')
  expect(client.isForkModified(forkId)).toBe(false)
  // The three writes happen in one go, before any timer can fire. That is why one request is
  // expected to cover all of them and savedEdits to go from 0 to 3.
  for (const text of ['One', 'One lemon', 'One lemon tree']) write(text)
  expect(state().needTest).toBe(true)
  expect(client.isForkModified(forkId)).toBe(true)
  await vi.waitFor(() => expect(stored()).toContain('One lemon tree'), PATIENCE)
  await vi.waitFor(() => expect(state().savedEdits).toBe(3), PATIENCE)
  expect(save).toHaveBeenCalledOnce()
  await editor.close()
  expect(state()).toMatchObject({ appId: '', buildData: [], edits: 0 })
})

test('a full storage stops nobody', async () => {
  const editor = await openEditor()
  // Patching the prototype makes writes fail in localStorage and sessionStorage alike.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('Full', 'QuotaExceededError')
  })
  write('No room left')
  expect(await client.autoSave.flush()).toBe(true)
  expect(stored()).toContain('No room left')
  await editor.close()
})

test('a save waits for the one before it, and takes what has come meanwhile', async () => {
  const editor = await openEditor()
  // The delay keeps the first save under way while the rest is written. The second flush has to
  // wait for it and reads the form only then, so "Third" travels along although it was written
  // after that flush was asked for.
  page.platform.faults.order({ path: 'v1/applications', waitMs: 400 })
  write('First')
  const first = client.autoSave.flush()
  write('Second')
  const second = client.autoSave.flush()
  write('Third')
  expect(await first).toBe(true)
  expect(stored()).toContain('First')
  expect(await second).toBe(true)
  expect(stored()).toContain('Third')
  await editor.close()
})

test('what was changed at the last moment arrives, and never in another app', async () => {
  const editor = await openEditor()
  write('The last word')
  await editor.close()
  await vi.waitFor(() => expect(stored()).toContain('The last word'), PATIENCE)
})

test('a cut line loses nothing: the form is sent again, or when its app is opened the next time', async () => {
  const editor = await openEditor()
  // Three failures are enough for both flushes and for the save that closing the editor sends.
  page.platform.faults.order({ path: 'v1/applications', isSilent: true, times: 3 })
  write('Written in a tunnel')
  expect(await client.autoSave.flush()).toBe(false)
  expect(await client.autoSave.flush()).toBe(false)
  // What is kept meanwhile must not grow with every attempt.
  expect(state().savedForms).toHaveLength(2)
  expect(state().autoSaveStage).toBe(client.AutoSaveRequestStatus.REQUEST_ERROR)
  await editor.close()
  // A real pause, since waitFor would prove nothing here: the text is missing from the start, so
  // the check would pass at once.
  await new Promise(resolve => setTimeout(resolve, 300))
  expect(stored()).not.toContain('tunnel')
  const again = await openEditor()
  expect(prompt().text).toBe('Written in a tunnel')
  await again.close()
})

test('what could not be sent gives way to what was made elsewhere since', async () => {
  const editor = await openEditor()
  page.platform.faults.order({ path: 'v1/applications', isSilent: true, times: 2 })
  write('Written in a tunnel')
  await client.autoSave.flush()
  await editor.close()
  await new Promise(resolve => setTimeout(resolve, 300))
  const app = page.platform.world.apps[forkId]
  const items = JSON.parse(app.form ?? '[]')
  // Changes the platform's form behind the editor's back, as another device would. It no longer
  // matches the form that the unsent edit started from, so that edit must not be restored.
  app.form = JSON.stringify(
    items.map((item: { type: string }) =>
      item.type === 'description' ? { ...item, text: 'Written on the sofa' } : item,
    ),
  )
  const again = await openEditor()
  expect(prompt().text).toBe('Written on the sofa')
  await again.close()
})

test('a save that fails late puts nothing older back', async () => {
  const editor = await openEditor()
  page.platform.faults.order({ path: 'v1/applications', isSilent: true, waitMs: 200, times: 2 })
  write('An early word')
  // Not awaited, because this save must still be under way when the newer text is written and the
  // editor closes.
  void client.autoSave.flush()
  write('The last word')
  await editor.close()
  // Two saves in a row, each failing after 200 ms, take about 400 ms, so both failures are over
  // before the app is opened again.
  await new Promise(resolve => setTimeout(resolve, 800))
  const again = await openEditor()
  expect(prompt().text).toBe('The last word')
  await again.close()
})

test('who comes back goes on with what another tab has made of the app', async () => {
  const editor = await openEditor()
  client.useBuildStore.setState({ appPageLoaded: true })
  write('From this tab')
  await client.autoSave.flush()
  const { buildData } = state()
  const comeBack = () => document.dispatchEvent(new Event('visibilitychange'))
  const open = vi.spyOn(client.appBuildApi, 'getApplication')
  comeBack()
  await vi.waitFor(() => expect(open).toHaveResolved(), PATIENCE)
  await new Promise(resolve => setTimeout(resolve, 200))
  // Compares identity, not content: if the platform has nothing new, the very same array must stay
  // in the store.
  expect(state().buildData).toBe(buildData)

  page.platform.world.apps[forkId].form = stored().replace('this tab', 'the other tab')
  comeBack()
  await vi.waitFor(() => expect(prompt().text).toBe('From the other tab'), PATIENCE)

  delete page.platform.world.apps[forkId]
  comeBack()
  await vi.waitFor(
    () => expect(editor.onError).toHaveBeenCalledWith(client.AppPageLoadFailStatus.DELETED),
    PATIENCE,
  )
  await editor.close()
})

test('an app that was given up is not missed when its last save fails', async () => {
  const editor = await openEditor()
  page.platform.faults.order({ path: 'v1/applications', isSilent: true, waitMs: 200 })
  const before = prompt().text
  write('For nothing')
  const saving = client.autoSave.flush()
  client.autoSave.discard()
  await editor.close()
  // The failure must have happened before the app is opened again, or the test would not notice
  // that it had kept the discarded text.
  await saving
  const again = await openEditor()
  expect(prompt().text).toBe(before)
  await again.close()
})

test('a form that cannot be read is left alone', async () => {
  page.platform.world.apps[forkId].form = '{"broken'
  const editor = await openEditor()
  expect(editor.onError).toHaveBeenCalledWith(client.AppPageLoadFailStatus.FAILED)
  expect(state().appId).toBe('')
  await editor.close()
  // Closing must not write the store's empty form over one that could not be read.
  expect(stored()).toBe('{"broken')
})

test('the editor stays through a new sign-in, and ends when somebody else comes', async () => {
  const editor = await openEditor()
  const { useUserStore } = await import('#/account/useUserStore')
  const { userState } = useUserStore.getState()
  useUserStore.setState({ userState: {} })
  write('Written while the session had ended')
  useUserStore.setState({ userState })
  await vi.waitFor(() => expect(stored()).toContain('session had ended'), PATIENCE)
  expect(editor.onError).not.toHaveBeenCalled()
  useUserStore.setState({ userState: { ...userState, userId: '7' } })
  // Checked without waiting: the editor has to react within the setState call itself.
  expect(editor.onError).toHaveBeenCalledWith(client.AppPageLoadFailStatus.NO_PERMISSION)
  useUserStore.setState({ userState })
  await editor.close()
})

afterEach(() => {
  // Orders that no request has used up would otherwise hit the next test.
  page.platform.faults.clear()
  vi.restoreAllMocks()
})
