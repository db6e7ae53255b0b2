/*
 * Drives the gallery's store through a signed-in client page, with real paging and stars. Both
 * tests share one store and run in order: the first puts the size back to all, and the second
 * takes its template from that list.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

const soon = { timeout: 8000 }

let page: ClientPage
let store: ReturnType<typeof import('./createTemplateList').createTemplateList>
const read = () => store.getState()
const names = () => read().list.items.map(({ name }) => name)
const hasLoaded = () => vi.waitFor(() => expect(read().list.isLoading).toBe(false), soon)

beforeAll(async () => {
  page = await openClientPage()
  await page.signIn('free@example.com')
  // Imported here and not at the top, so the module loads only after the page is open and signed
  // in.
  const { createTemplateList } = await import('./createTemplateList')
  store = createTemplateList()
  read().open()
  await hasLoaded()
})
afterAll(() => page.close())

test('all templates come first, and only those of the chosen shape and label after a choice', async () => {
  expect(names().length).toBeGreaterThan(10)
  // Labels load apart from the list, so `hasLoaded` says nothing about them.
  await vi.waitFor(() => expect(read().labels.length).toBeGreaterThan(1), soon)
  read().choose({ size: 5 })
  // What came before a choice says nothing of it.
  expect(names()).toEqual([])
  read().choose({ size: 3 })
  await hasLoaded()
  expect(read().list.items.map(({ size }) => size)).toEqual(names().map(() => 3))
  expect(names().length).toBeGreaterThan(0)
  read().choose({ size: 0 })
  await hasLoaded()
})

test('a starred template is among the favorites, and one that loses its star stays until the next visit', async () => {
  const { FAVORITES } = await import('./createTemplateList')
  const [template] = read().list.items
  read().star(template)
  expect(read().list.items[0].isFavored).toBe(true)
  await vi.waitFor(async () => {
    // Choosing the present label does nothing, so this detour makes each try request the favorites
    // anew.
    read().choose({ labelId: 'other' })
    read().choose({ labelId: FAVORITES })
    await hasLoaded()
    expect(names()).toEqual([template.name])
  }, soon)
  read().star(read().list.items[0])
  expect(read().list.items).toMatchObject([{ name: template.name, isFavored: false }])
})
