/*
 * Runs the real editor against a test platform and checks when leaving it asks a question and when
 * the copy is deleted. The page is opened and signed in once; each test then gets a fresh copy,
 * opened as a popup and rendered. The tests act through buttons and the draft, and look at the
 * popup stack and the platform's apps for the outcome.
 */
import { act } from 'react'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import type { FormDraft } from '#/domain/build/form/formDraft'
import type { FormItem } from '#/domain/forms/model/FormItem'

/**
 * For waits that span loading or requests, which can outlast the default timeout.
 */
const PATIENCE = { timeout: 15_000, interval: 50 }

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>
let forkId = ''

/**
 * Imported on demand, so that these modules are evaluated only after `openClientPage` has set up
 * the page; above, only their types are imported.
 */
async function loadClient() {
  const { changeItem } = await import('#/domain/forms/model/changeItems')
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { PopupId } = await import('#/foundation/popupIds')
  const { renderView } = await import('#/foundation/renderView.fixture')
  const { InPopupProvider } = await import('#/foundation/util/layoutContexts')
  const { openStack, usePopupStackStore } = await import('#/navigation/popupStack')
  const { RemixEditor } = await import('./RemixEditor')
  return {
    changeItem,
    publicationApi,
    PopupId,
    renderView,
    InPopupProvider,
    openStack,
    usePopupStackStore,
    RemixEditor,
  }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('plus@example.com')
})
afterAll(() => page.close())

/**
 * Read anew on each call, since every editor brings its own draft; undefined as long as there is
 * none.
 */
const draft = () => (globalThis as { _de_b?: FormDraft })._de_b
/**
 * An entry that is still in the stack but no longer visible counts as closed.
 */
const isOpen = () => client.usePopupStackStore.getState().stack.some(({ visible }) => visible)
/**
 * The name must equal the whole label or the whole text. The last match in the document wins, and
 * nothing happens if there is none.
 */
const press = (name: string) =>
  act(async () => {
    const buttons = Array.from(document.querySelectorAll('button'))
    buttons
      .findLast(button => [button.getAttribute('aria-label'), button.textContent].includes(name))
      ?.click()
  })

/** A copy whose editor is open as a popup. */
beforeEach(async () => {
  const source = Object.values(page.platform.world.apps).find(({ shortId }) => shortId === 'boat7')
  const { data } = await client.publicationApi.forkApp(source?.publication?.id ?? '')
  forkId = data.id
  client.openStack(client.PopupId.RemixPopup, { appBuildId: forkId })
  // The key of the entry that was just opened tells the editor that it is in a popup, so that
  // leaving takes the popup's way back.
  const key = client.usePopupStackStore.getState().stack.at(-1)?.key ?? ''
  await client.renderView(
    <client.InPopupProvider id={key}>
      <client.RemixEditor appBuildId={forkId} />
    </client.InPopupProvider>,
  )
  // Comparing the id matters: the global may still hold the draft of the test before.
  await vi.waitFor(() => expect(draft()?.getState().app.id === forkId && isOpen()).toBe(true), PATIENCE)
})

/**
 * A new text in the description makes the copy differ from its source, which is what gives
 * `useLeaveEditor` something to ask about.
 */
const change = () => {
  const id = draft()
    ?.getState()
    .content.find(({ type }) => type === 'description')?.id
  const write = (items: FormItem[]) => client.changeItem(items, { id: id ?? '', text: 'Of paper' })
  return act(async () => draft()?.change(write, 'step'))
}

test('an untouched copy is left without a question, and stays at its address', async () => {
  await press('Back')
  await vi.waitFor(() => expect(isOpen()).toBe(false))
  // The copy is still there, since only a confirmed question deletes it.
  expect(page.platform.world.apps[forkId]).toBeDefined()
})

test('what was changed is deleted only after a question', async () => {
  await change()
  await press('Back')
  // Staying must leave both the popup and the copy alone, and the next Back has to ask again.
  await press('Keep editing')
  expect(isOpen()).toBe(true)
  expect(page.platform.world.apps[forkId]).toBeDefined()
  await press('Back')
  await press('Delete and leave')
  // Leaving does not wait for the deletion, so the test has to.
  await vi.waitFor(() => expect(page.platform.world.apps[forkId]).toBeUndefined(), PATIENCE)
  expect(isOpen()).toBe(false)
})

test('what is published stays', async () => {
  await change()
  // Stands in for publishing. The text was changed as well, so it is this flag alone that keeps
  // the question away.
  await act(async () => draft()?.setState(({ app }) => ({ app: { ...app, isFirstPublish: false } })))
  await press('Back')
  await vi.waitFor(() => expect(isOpen()).toBe(false))
  expect(page.platform.world.apps[forkId]).toBeDefined()
})
