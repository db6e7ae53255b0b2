/*
 * Tests the recommended apps against a simulated platform, from the press on the front card to the
 * popup, toast or task that follows. The page and the client modules are set up once and shared,
 * so state carries over from test to test: the popup stack grows and tasks add up. For that reason
 * the first test expects a stack of one, while the later ones compare with a count taken
 * beforehand.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import type { SimilarStyles } from '#/foundation/api/records/tasks'
import { renderView } from '#/foundation/renderView.fixture'
import english from '../../../../translations/en-US.json'

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * Imports at run time, because static imports would be evaluated before `beforeAll` has opened the
 * page. The stores must come from the same module instances that the component uses.
 */
async function loadClient() {
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { usePopupStackStore } = await import('#/navigation/popupStack')
  const { taskPendApi } = await import('#/foundation/api/taskPendApi')
  const { imageHistoryStore } = await import('#/domain/forms/imageHistoryStore')
  const { RecommendedApps } = await import('./RecommendedApps')
  return { useToastStore, usePopupStackStore, taskPendApi, imageHistoryStore, RecommendedApps }
}

beforeAll(async () => {
  // The page is opened before the client is loaded and signed in only afterwards; keep this order.
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('plus@example.com')
})
afterAll(() => page.close())

/**
 * A real delay, not a fake timer.
 */
const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

/** Presses the card in front of those that are recommended for an app. */
async function pressFront(change: (similar: SimilarStyles) => Partial<SimilarStyles>, presses = 1) {
  // Recommendations are asked for with the id of a known app from the simulated world.
  const { id } = Object.values(page.platform.world.apps).find(({ shortId }) => shortId === 'boat7') ?? {}
  const { data } = await client.taskPendApi.getSimilarStyleRecommend(id ?? '')
  // `change` returns only the fields that a test wants different; the rest stays as the platform
  // answered.
  const { host } = await renderView(<client.RecommendedApps similar={{ ...data, ...change(data) }} />)
  for (let press = 0; press < presses; press++) {
    // Cards marked `inert` are skipped, so the click lands on one that can be used. The short
    // pause separates the presses, yet they still follow each other closely.
    host.querySelector<HTMLElement>('li:not([inert]) button')?.click()
    await wait(5)
  }
}

test('a card opens its app', async () => {
  await pressFront(() => ({}))
  await vi.waitFor(() => expect(client.usePopupStackStore.getState().stack).toHaveLength(1))
})

test('an app that cannot be read opens nothing, and says so', async () => {
  // Ordered for several requests, so that a repeated attempt would fail as well.
  page.platform.faults.order({ path: 'publications/', status: 500, times: 9 })
  const { length } = client.usePopupStackStore.getState().stack
  // Drops the first card, so another app than in the test before stands in front.
  await pressFront(({ recommends }) => ({ recommends: recommends.slice(1) }))
  const toast = () => client.useToastStore.getState().notices.at(-1)?.content
  await vi.waitFor(() => expect(toast()).toBe(english.Common_Please_Retry_Toast))
  // Compared with the length from before, as the popup of the first test may still be on the
  // stack.
  expect(client.usePopupStackStore.getState().stack).toHaveLength(length)
  // Faults belong to the shared platform and would otherwise reach the next test.
  page.platform.faults.clear()
})

test('an app that runs from its card runs once, with the newest photo, however often it is pressed', async () => {
  const photo = { id: '1', filename: 'selfie.jpg', path: 'assets/photos/' }
  client.imageHistoryStore.setState({ data: [photo as never], hasHistory: true })
  const felt = Object.values(page.platform.world.apps).find(({ shortId }) => shortId === 'felt3')
  const before = Object.keys(page.platform.world.tasks).length
  // A single card with `componentFilter` in group `TestB` lets a press run the app instead of
  // opening it.
  await pressFront(
    ({ recommends: [card] }) => ({
      abTestGroup: 'TestB',
      recommends: [{ ...card, appId: felt?.id ?? '', shortId: 'felt3', componentFilter: true }],
    }),
    3,
  )
  const tasks = () => Object.values(page.platform.world.tasks)
  await vi.waitFor(() => expect(tasks()).toHaveLength(before + 1))
  // Leaves time for a second task to turn up; the check above could pass before a surplus one has
  // been created.
  await wait(100)
  expect(tasks()).toHaveLength(before + 1)
  expect(tasks().at(-1)?.param).toContain('selfie.jpg')
})
