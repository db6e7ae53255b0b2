/*
 * Checks when a noted publishing is reported as failed: not if the version is out, not to another
 * user, and once at most.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import english from '../../../translations/en-US.json'

// Skips the time that a publishing is given to get through.
vi.mock('#/foundation/util/wait', () => ({ wait: async () => {} }))

let page: ClientPage
beforeAll(async () => {
  page = await openClientPage()
})
afterAll(() => page.close())

test('whoever left while their app was being published hears on the next page that it was not', async () => {
  const { notePublishing, tellOfPublishing } = await import('./unheardPublishing')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const told = () => useToastStore.getState().notices.map(({ content }) => content)
  const app = Object.values(page.platform.world.apps).find(({ shortId }) => shortId === 'boat7')
  const userId = await page.signIn('plus@example.com')
  if (!app) return expect.fail('The app is missing')

  // This version is already published, so the note is dropped silently.
  notePublishing({ appId: app.id, versionId: app.versionId })
  await tellOfPublishing(userId)
  expect(told()).toEqual([])

  notePublishing({ appId: app.id, versionId: 'the next' })
  page.platform.faults.order({ path: 'publications/appId', isSilent: true })
  // The lookup fails before the note is removed, so it is still there for the calls below.
  await expect(tellOfPublishing(userId)).rejects.toBeUndefined()
  await tellOfPublishing('somebody else')
  expect(told()).toEqual([])
  await tellOfPublishing(userId)
  // The call before has removed the note, so this one adds no second toast.
  await tellOfPublishing(userId)
  expect(told()).toEqual([english.Common_Publish_Failed_Toast])
})
