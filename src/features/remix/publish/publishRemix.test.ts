import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, muteConsole, openClientPage } from '#/account/clientPage.fixture'
import type { FormItemOf } from '#/domain/forms/model/FormItem'

const PATIENCE = { timeout: 15_000, interval: 50 }

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

async function loadClient() {
  const { useBuildStore } = await import('#/domain/build/useBuildStore')
  const { openApp } = await import('#/domain/build/openApp')
  const { autoSave } = await import('#/domain/build/autoSave')
  const { startTestRun } = await import('#/domain/build/startTestRun')
  const { useWorkListStore } = await import('#/domain/runs/works/useWorkListStore')
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { publishRemix } = await import('./publishRemix')
  return { useBuildStore, openApp, autoSave, startTestRun, useWorkListStore, publicationApi, publishRemix }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
})
afterAll(() => page.close())

const state = () => client.useBuildStore.getState()

/** A copy that was changed, tried and named. */
beforeEach(async () => {
  // Pictures are not decoded here: no cover tells its colour.
  vi.spyOn(HTMLImageElement.prototype, 'src', 'set').mockImplementation(function (this: HTMLImageElement) {
    setTimeout(() => this.dispatchEvent(new Event('error')))
  })
  await page.signIn('plus@example.com')
  const source = Object.values(page.platform.world.apps).find(({ shortId }) => shortId === 'boat7')
  const { data } = await client.publicationApi.forkApp(source?.publication?.id ?? '')
  const { opened } = await client.openApp(data.id)
  state().resetState()
  client.useBuildStore.setState(opened ?? {})
  const prompt = state().buildData.find(({ type }) => type === 'description') as FormItemOf<'description'>
  const [input] = prompt.inputs
  state().buildDispatch({ type: 'updateItem', payload: { id: prompt.id, text: `Of paper: \${${input.id}}` } })
  state().consumeDispatch({ id: prompt.id, inputs: [{ ...input, userValue: 'blue' }] })
  state().changeState({ appName: 'Paper boats' }, true)
  await client.startTestRun()
  await vi.waitFor(() => expect(state()).toMatchObject({ isGenerating: false, needTest: false }), PATIENCE)
  await client.autoSave.flush()
})
afterEach(() => {
  page.platform.faults.clear()
  vi.restoreAllMocks()
  muteConsole()
})

const REQUEST = '/publish'
const LOOK = 'publications/appId'

test.each([
  ['the answer gets lost', [{ path: REQUEST, isAnswerLost: true }], true, true],
  ['the app cannot be shown afterwards', [{ path: LOOK, status: 500, times: 9 }], true, true],
  ['the server refuses', [{ path: REQUEST, code: 5 }], false, false],
  [
    'the line is dead, so that nobody knows',
    [
      { path: REQUEST, isAnswerLost: true },
      { path: LOOK, isSilent: true },
    ],
    false,
    true,
  ],
])('%s', async (_name, faults, isSuccess, isKept) => {
  for (const fault of faults) page.platform.faults.order(fault)
  const { appId } = state()
  const [work] = client.useWorkListStore.getState().workListMap.result
  const cover = { id: work.id ?? '', url: 'cover.jpg' }
  const publish = () =>
    client.publishRemix({ cover, permission: 'only_me' }).then(
      () => true,
      () => false,
    )
  expect(await publish()).toBe(isSuccess)
  // What may be published is not deleted by leaving the editor.
  expect(state().isFirstPublish).toBe(!isKept)

  page.platform.faults.clear()
  if (!isSuccess) expect(await publish()).toBe(true)
  expect(page.platform.world.apps[appId]).toMatchObject({ state: 10, publication: { visibility: 10 } })
})

test('an app counts for its creator also when they have left the editor meanwhile', async () => {
  const { EventLogger } = await import('#/analytics/queue/EventLogger')
  const { appId } = state()
  const [work] = client.useWorkListStore.getState().workListMap.result
  const end = client.publishRemix({ cover: { id: work.id ?? '', url: 'cover.jpg' }, permission: 'anyone' })
  await vi.waitFor(() => expect(state().isFirstPublish).toBe(false), PATIENCE)
  state().resetState()
  await end
  expect(EventLogger.getEventQueue()).toContainEqual(
    expect.objectContaining({
      action: 'app_publish_success',
      properties: expect.objectContaining({ app_id: appId, filter_level: 2, generate_success_count: 1 }),
    }),
  )
})
