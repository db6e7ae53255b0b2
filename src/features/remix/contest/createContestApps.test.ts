/*
 * Checks where the list of createContestApps ends, using a client page that is opened and signed
 * in once before the test and closed after it.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

let page: ClientPage

beforeAll(async () => {
  page = await openClientPage()
  await page.signIn('free@example.com')
})
afterAll(() => page.close())

test('apps can take part until the first one that is too old', async () => {
  const { createContestApps } = await import('./createContestApps')
  const apps = Object.values(page.platform.world.apps).filter(({ state }) => state === 10)
  // Takes a creator with at least two apps, since the test needs a newer and an older date.
  const { userId = '' } =
    apps.find(app => apps.some(other => other !== app && other.userId === app.userId)) ?? {}
  const dates = apps.filter(app => app.userId === userId).map(({ updateDate }) => updateDate)
  const [newest, second] = dates.sort().reverse()
  // With equal dates the strict comparison would drop both apps, and the first expectation below
  // could not hold.
  expect(newest > second).toBe(true)

  const store = createContestApps(userId)
  await store.getState().setBeginDate(second)
  expect(store.getState().apps).toMatchObject({ items: [{}], hasMore: false })
  await store.getState().setBeginDate(newest)
  expect(store.getState().apps).toMatchObject({ items: [], hasMore: false, isFailed: false })
})
