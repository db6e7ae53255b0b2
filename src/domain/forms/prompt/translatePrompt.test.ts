/*
 * Runs a translation from start to end against a simulated platform, with the real store and API
 * modules of the client. One page and one signed-in user serve all the tests, while every test
 * opens a fresh fork of the same app. Faults ordered from the platform delay or fail the
 * translation request, which leaves time to edit the prompt or leave the app before the reply.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

/** Its prompt is known in German. */
const SOURCE = 'paws5'

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * The modules are imported here and not at the top, so that the page has been opened before they
 * load.
 */
async function loadClient() {
  const { languageState } = await import('#/foundation/i18n/languageState')
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { openApp } = await import('#/domain/build/openApp')
  const { useBuildStore } = await import('#/domain/build/useBuildStore')
  const { findItem } = await import('../model/FormItem')
  const { readTranslation } = await import('./readTranslation')
  const { translatePrompt } = await import('./translatePrompt')
  return { languageState, publicationApi, openApp, useBuildStore, findItem, readTranslation, translatePrompt }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('plus@example.com')
  client.languageState.changeLanguage('de-DE')
})
afterAll(() => page.close())

const state = () => client.useBuildStore.getState()
/**
 * Read from the store at each call, since an update may put a new item in place of the old one.
 */
const prompt = () => client.findItem(state().buildData, 'description') ?? expect.fail('no prompt')
const write = (text: string) =>
  state().buildDispatch({ type: 'updateItem', payload: { id: prompt().id, text } })

// Both flags begin as true, so a test can see that translating one kind leaves the other alone.
beforeEach(async () => {
  const source = Object.values(page.platform.world.apps).find(({ shortId }) => shortId === SOURCE)
  const { data } = await client.publicationApi.forkApp(source?.publication?.id ?? '')
  const { opened } = await client.openApp(data.id)
  state().resetState()
  client.useBuildStore.setState({ ...opened, couldTranslate: { description: true, videoGen: true } })
})

test('what was written last is translated too, once, and keeps its inputs', async () => {
  const { id, inputs } = prompt()
  // This edit has not been saved yet. Its German words can come back only if the translation saves
  // it first.
  write(`${prompt().text}, sun behind the hair`)
  await client.translatePrompt('description')
  expect(prompt()).toMatchObject({ id, text: expect.stringMatching(/^Bild .*, Sonne hinter dem Haar$/) })
  expect(prompt().inputs.map(input => input.id)).toEqual(inputs.map(input => input.id))
  expect(state().couldTranslate).toEqual({ description: false, videoGen: true })
})

test('a translation never replaces what was written meanwhile, and can be had again after a failure', async () => {
  page.platform.faults.order({ path: 'llm/translate', waitMs: 300 })
  const translating = client.translatePrompt('description')
  // An empty list is the sign that the request has met its fault. The edit then falls between the
  // request and its reply.
  await vi.waitFor(() => expect(page.platform.faults).toMatchObject({ list: [] }))
  write('A better idea')
  await translating
  expect(prompt().text).toBe('A better idea')

  page.platform.faults.order({ path: 'llm/translate', status: 500 })
  await client.translatePrompt('description')
  expect(prompt().text).toBe('A better idea')
  // The flag is cleared only after a translation has been put in, so the offer outlives both the
  // discarded reply and the failure.
  expect(state().couldTranslate.description).toBe(true)
})

test('who has left the app hears nothing of a translation that fails', async () => {
  const { useToastStore } = await import('#/foundation/util/Toast')
  // Notices from earlier tests would otherwise be counted here.
  useToastStore.setState({ notices: [] })
  page.platform.faults.order({ path: 'llm/translate', status: 500, waitMs: 100 })
  const translating = client.translatePrompt('description')
  await vi.waitFor(() => expect(page.platform.faults).toMatchObject({ list: [] }))
  state().resetState()
  await translating
  expect(useToastStore.getState().notices).toEqual([])
})

// The empty string already fails as JSON, and the next four lack a usable text or a list of
// inputs. The last has both, so it is left to `readForm` to turn down the null entry.
test.each(['', 'null', '[]', '{"text":"Hut"}', '{"text":{},"inputs":[]}', '{"text":"Hut","inputs":[null]}'])(
  '%j is no translation',
  result => expect(() => client.readTranslation('description', result)).toThrow(),
)
