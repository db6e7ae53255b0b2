/*
 * Starts three stores of the same scene against one client page, to see which tab `begin` opens.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

let page: ClientPage

beforeAll(async () => {
  page = await openClientPage()
})
afterAll(() => page.close())

test('a list begins with its label, or with everything if there is no such label', async () => {
  // Loaded here and not at the top, so that `beforeAll` has opened the page before these modules
  // run.
  const { createSceneList } = await import('./sceneLists')
  const { UserScene } = await import('#/foundation/api/userSceneApi')
  const [wanted, lost, plain] = [0, 0, 0].map(() => createSceneList(UserScene.DressUp))
  // Goes first, because its labels supply the id that `wanted` begins with.
  await plain.getState().begin()
  const label = plain.getState().labels.at(-1)?.id ?? ''
  await Promise.all([wanted.getState().begin(label), lost.getState().begin('no such label')])
  expect(label).not.toBe('')
  expect([plain, wanted, lost].map(list => Object.keys(list.getState().lists))).toEqual([[''], [label], ['']])
})
