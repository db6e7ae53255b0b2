/*
 * Runs the related-apps feed against a client page that a fixture opens once for both tests.
 * `open` reads an app by its short id and hands it to the feed as the target, so a store holds
 * that app before any `loadMore`.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import type { ShortId } from '#/foundation/api/records/common'

let page: ClientPage
beforeAll(async () => {
  page = await openClientPage()
})
afterAll(() => page.close())

async function open(shortId: string, onlyVideos = false) {
  // Imported here and not at the top, because static imports would run these modules before
  // `beforeAll` has opened the page.
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { createRelatedApps } = await import('./createRelatedApps')
  const { data: target } = await publicationApi.getUserApplication(shortId as ShortId)
  return createRelatedApps({ target, targetAppId: target.resource.id, onlyVideos })
}

test('the app that was opened stands first, and stays when others come or fail to', async () => {
  const store = await open('boat7')
  const names = () => store.getState().apps.items.map(({ name }) => name)
  expect(names()).toEqual(['Harbour in Blue'])
  // Ordered after `open`, so the fault meets the first `loadMore` and not the request for the
  // target.
  page.platform.faults.order({ path: 'publications/applications', status: 500 })
  await store.getState().loadMore()
  expect([names(), store.getState().apps.isFailed]).toEqual([['Harbour in Blue'], true])
  await store.getState().loadMore()
  await store.getState().loadMore()
  expect(names().indexOf('Harbour in Blue')).toBe(0)
  expect(names().length).toBeGreaterThan(6)
  expect(new Set(names()).size).toBe(names().length)
})

test('a feed of videos leaves out what does not move', async () => {
  const store = await open('blnk2', true)
  await store.getState().loadMore()
  // The target is taken off first, since the filter does not apply to it.
  const [first, ...others] = store.getState().apps.items
  expect(first.name).toBe('Grandfather Blinks')
  expect(others.map(({ resource }) => resource.appCategory)).not.toContain('0')
})
