/*
 * Checks that the figures follow a publication without being mounted again. The app is first added
 * on the test platform, then announced through contentEvents.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import { renderView } from '#/foundation/renderView.fixture'
import { TestClient } from '../../../../platform/serving/testClient'

let page: ClientPage

beforeAll(async () => {
  page = await openClientPage()
})
afterAll(() => page.close())

test('whoever publishes their first app finds it counted on the page they come back to', async () => {
  const email = 'free@example.com'
  await page.signIn(email)
  const { contentEvents } = await import('#/foundation/events/contentEvents')
  const { useUserStore } = await import('#/account/useUserStore')
  const { CreatorFigures } = await import('./CreatorFigures')
  const { userId } = useUserStore.getState().userState
  if (!userId) throw new Error('nobody is signed in')
  const { host } = await renderView(<CreatorFigures userId={userId} />)
  // The third dd belongs to the third row of COUNTERS, the published apps; reordering those rows
  // breaks this.
  const apps = () => host.querySelectorAll('dd')[2]?.textContent
  // Waiting for the first reply makes sure that the 1 below comes from a second request.
  await vi.waitFor(() => expect(apps()).toBe('0'))

  await new TestClient(page.url).ask('POST /platform/crowd', { apps: 1, user: email })
  contentEvents.emit('appPublished')
  await vi.waitFor(() => expect(apps()).toBe('1'))
})
