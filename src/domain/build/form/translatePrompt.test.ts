/*
 * Runs translatePrompt against the platform that openClientPage brings along. The page is opened
 * once, then the client's modules are loaded, a user signs in and the language becomes German.
 * Before each test the source app is copied and the copy opened as a new draft, so edits don't
 * carry over. Faults ordered from the platform delay or break the translation request, which lets
 * tests act while it is under way.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import type { FormDraft } from './formDraft'

/** Its prompt is known in German. */
const SOURCE = 'paws5'

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>
let draft: FormDraft

/**
 * The modules are imported when this is called, after the page has been opened. Static imports
 * would evaluate them before that. The type imports above are no trouble, as they are gone at run
 * time.
 */
async function loadClient() {
  const { languageState } = await import('#/foundation/i18n/languageState')
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { createDraft } = await import('../createDraft')
  const { openApp } = await import('../openApp')
  const { changeItem } = await import('#/domain/forms/model/changeItems')
  const { findItem } = await import('#/domain/forms/model/FormItem')
  const { readTranslation } = await import('#/domain/forms/prompt/readTranslation')
  const { formKind } = await import('./formDraft')
  const { translatePrompt } = await import('./translatePrompt')
  return {
    ...{ languageState, publicationApi, createDraft, openApp, changeItem, findItem },
    ...{ readTranslation, formKind, translatePrompt },
  }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('plus@example.com')
  client.languageState.changeLanguage('de-DE')
})
afterAll(() => page.close())

const state = () => draft.getState()
const prompt = () => client.findItem(state().content, 'description') ?? expect.fail('no prompt')
const write = (text: string) =>
  draft.change(items => client.changeItem(items, { id: prompt().id, text }), 'step')

beforeEach(async () => {
  const source = Object.values(page.platform.world.apps).find(({ shortId }) => shortId === SOURCE)
  const { data } = await client.publicationApi.forkApp(source?.publication?.id ?? '')
  const { opened } = await client.openApp(client.formKind, data.id)
  if (!opened) return
  // Both prompts are marked as translatable, so a test can see that only the flag of the
  // translated one falls.
  const couldTranslate = { description: true, videoGen: true }
  draft = client.createDraft(client.formKind, { ...opened, app: { ...opened.app, couldTranslate } })
})

test('what was written last is translated too, once, and keeps its inputs', async () => {
  const { id, inputs } = prompt()
  // This text is only in the draft when the translation starts. Its German ending can come back
  // only if translatePrompt saves first.
  write(`${prompt().text}, sun behind the hair`)
  await client.translatePrompt(draft, 'description')
  expect(prompt()).toMatchObject({ id, text: expect.stringMatching(/^Bild .*, Sonne hinter dem Haar$/) })
  expect(prompt().inputs.map(input => input.id)).toEqual(inputs.map(input => input.id))
  expect(state().app.couldTranslate).toEqual({ description: false, videoGen: true })
})

test('a translation never replaces what was written meanwhile, and can be had again after a failure', async () => {
  page.platform.faults.order({ path: 'llm/translate', waitMs: 300 })
  const translating = client.translatePrompt(draft, 'description')
  // The list is empty once the request has taken the fault. From then on the answer is 300 ms
  // away, and what is written next falls into that gap.
  await vi.waitFor(() => expect(page.platform.faults).toMatchObject({ list: [] }))
  write('A better idea')
  await translating
  expect(prompt().text).toBe('A better idea')

  page.platform.faults.order({ path: 'llm/translate', status: 500 })
  await client.translatePrompt(draft, 'description')
  expect(prompt().text).toBe('A better idea')
  // The flag falls only after a translation was put in, so a failed one can be tried again.
  expect(state().app.couldTranslate.description).toBe(true)
})

test('who has left the app hears nothing of a translation that fails', async () => {
  const { useToastStore } = await import('#/foundation/util/Toast')
  useToastStore.setState({ notices: [] })
  page.platform.faults.order({ path: 'llm/translate', status: 500, waitMs: 100 })
  const close = draft.follow()
  const translating = client.translatePrompt(draft, 'description')
  await vi.waitFor(() => expect(page.platform.faults).toMatchObject({ list: [] }))
  // The app is left while the request is still open. Its failure then finds the draft closed, and
  // no notice may appear.
  close()
  await translating
  expect(useToastStore.getState().notices).toEqual([])
})

// Some of these are valid JSON but lack a usable text or list of inputs. readTranslation has to
// throw on them, so that translatePrompt treats them as a failure and leaves the prompt alone.
test.each(['', 'null', '[]', '{"text":"Hut"}', '{"text":{},"inputs":[]}', '{"text":"Hut","inputs":[null]}'])(
  '%j is no translation',
  result => expect(() => client.readTranslation('description', result)).toThrow(),
)
