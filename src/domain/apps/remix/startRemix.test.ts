/*
 * Runs `startRemix` against a test platform with a signed-in user, first with a refused fork and
 * then with one that succeeds. Both calls share the popup stack and the toasts, so the refusal has
 * to come first, while no entry is open.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

let page: ClientPage

beforeAll(async () => {
  page = await openClientPage()
  await page.signIn('plus@example.com')
})
afterAll(() => page.close())

test('a copy is made and shown; where the server refuses, it says why', async () => {
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { PopupId } = await import('#/foundation/popupIds')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { usePopupStackStore } = await import('#/navigation/popupStack')
  const { startRemix } = await import('./startRemix')
  const { data: app } = await publicationApi.getUserApplication('boat7')
  const entries = () => usePopupStackStore.getState().stack.filter(({ id }) => id === PopupId.RemixEntryPopup)

  // The fault answers the first fork only; the same call below goes through.
  page.platform.faults.order({ path: '/fork', code: 20001, msg: 'Not today' })
  await startRemix(app, { origin: 'announcement' })
  expect([entries(), useToastStore.getState().notices.at(-1)?.content]).toEqual([[], 'Not today'])

  await startRemix(app, { origin: 'announcement' })
  const copy = Object.values(page.platform.world.apps).at(-1)
  expect(copy?.forkedFrom).toBe(app.resource.id)
  // The popup gets the copy's short id beside the app it was copied from. Level 1 means fewer than
  // five published apps of each level.
  expect(entries()).toMatchObject([{ props: { id: copy?.shortId, data: { id: app.id }, userLevel: 1 } }])
})
