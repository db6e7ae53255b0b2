/*
 * Plays likes and app runs through a real client page whose platform can be told to fail or to
 * answer late. The like test compares several records of one app with the live state, while the
 * run test watches the event queue.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

/** The machine may be busy. */
const PATIENCE_MS = 10_000

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * Must run after `openClientPage`, since the imports load the client's modules at that moment.
 */
async function loadClient() {
  const { trackRecorder } = await import('#/analytics/context/trackRecorder')
  const { EventLogger } = await import('#/analytics/queue/EventLogger')
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { contentEvents } = await import('#/foundation/events/contentEvents')
  const { countAppRun } = await import('./countAppUse')
  const { liveApps } = await import('./liveApps')
  const { pressAppLike } = await import('./pressAppLike')
  return { trackRecorder, EventLogger, publicationApi, contentEvents, countAppRun, liveApps, pressAppLike }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('free@example.com')
})
afterAll(() => page.close())
// A fault that one test ordered but didn't use up would otherwise hit the next.
beforeEach(() => page.platform.faults.clear())

const fetchApp = async (shortId: string) => (await client.publicationApi.getUserApplication(shortId)).data

test('a like shows at once wherever the app does, and is announced when the server has taken it', async () => {
  // Two separate objects for one app: the like is pressed on `app` and read through `sameApp`,
  // which proves that the state goes by id.
  const [app, sameApp] = [await fetchApp('boat7'), await fetchApp('boat7')]
  const { isFavored, favoriteTotal } = app
  expect(isFavored).toBe(false)
  const heard = vi.fn()
  const stopListening = client.contentEvents.on('appLiked', heard)
  const read = () => client.liveApps.read(sameApp)

  // The refused like counts up at once, then falls back to the old values without an event.
  page.platform.faults.order({ path: '/favorite', code: 500, msg: 'No' })
  client.pressAppLike(app)
  expect(read()).toMatchObject({ isFavored: true, favoriteTotal: favoriteTotal + 1 })
  await vi.waitFor(() => expect(read()).toMatchObject({ isFavored, favoriteTotal }), PATIENCE_MS)
  expect(heard).not.toHaveBeenCalled()

  // The delay leaves time to change the page and fetch `early` while the like is still on its way.
  page.platform.faults.order({ path: '/favorite', waitMs: 300 })
  const { source } = client.trackRecorder
  source.basePage = 'post_landing_page'
  client.pressAppLike(app)
  // The event must name the page where the like was pressed, not the one shown when the reply
  // arrives.
  source.basePage = 'home'
  const early = await fetchApp('boat7')
  // The server's record doesn't have the like yet, but the live state already covers it.
  expect([early.isFavored, client.liveApps.read(early).isFavored]).toEqual([false, true])
  await vi.waitFor(() => expect(heard).toHaveBeenCalledOnce(), PATIENCE_MS)
  expect(heard.mock.calls[0][0]).toMatchObject({
    appId: app.id,
    appResourceId: app.resource.id,
    isLiked: true,
    place: { origin: 'post_landing_page' },
  })
  // Fetched after the like was announced; the total must still be one more, not two.
  const late = await fetchApp('boat7')
  for (const each of [app, sameApp, early, late])
    expect(client.liveApps.read(each)).toMatchObject({ isFavored: true, favoriteTotal: favoriteTotal + 1 })
  stopListening()
})

test('the run that locks an app is reported with the reason, once', async () => {
  const send = vi.spyOn(client.EventLogger, 'addEventToQueue')
  const findReports = () =>
    send.mock.calls.map(([record]) => JSON.stringify(record)).filter(text => text.includes('app_lock_reason'))
  // Starting from 1, the first run makes 2 and reports nothing, the second makes 3 and reports,
  // and the third must not report again.
  const app = { ...(await fetchApp('felt3')), generateTotal: 1 }
  client.countAppRun(app)
  expect(findReports()).toEqual([])
  client.countAppRun(app)
  client.countAppRun(app)
  expect(findReports()).toEqual([expect.stringContaining('generate_reach3limit')])
})
