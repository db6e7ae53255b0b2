/*
 * Takes an app through the builder's routes on a started platform, from creation over test runs to
 * publishing, and checks that broken forms are refused. One signed-in client does the building for
 * all tests, while a second plays the visitor. The order of the saves and runs in the first test
 * matters, since each step depends on what was tested before.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { ApplicationDetail, Publication } from '#/foundation/api/records/apps'
import type { JobResult } from '#/foundation/api/records/tasks'
import { type StartedPlatform, startPlatform } from '../startPlatform'
import { TestClient } from '../testClient'

let started: StartedPlatform
let client: TestClient
beforeAll(async () => {
  started = await startPlatform()
  client = new TestClient(started.url)
  await client.signIn('plus@example.com')
})
afterAll(async () => {
  client.close()
  await started.close()
})

/**
 * The text is the one thing that varies, so two forms differ in content exactly when their texts
 * do.
 */
const createForm = (text: string) =>
  JSON.stringify([{ id: '1', type: 'description', isLock: false, title: 'Prompt', inputs: [], text }])

test('an app is made, tested, published and found; its version changes with its content only', async () => {
  const { data: app } = await client.ask<ApplicationDetail>('POST /api/resources/v1/applications', {
    type: 'form',
    version: 2,
  })
  const save = async (text: string, needTest: boolean) => {
    const body = { appId: app.id, name: 'Moon Postcards', form: createForm(text), needTest }
    return (await client.ask<{ appVersionId: string }>('PATCH /api/resources/v1/applications', body)).data
      .appVersionId
  }
  const runTest = async (versionId: string) => {
    const description = [{ id: '1', value: 'a moon' }]
    const body = { appId: app.id, versionId, newDag: true, cnet: [], description }
    const { data: traceId } = await client.ask<string>('POST /api/resources/v1/images/test', body)
    // The wait begins before the room is joined, so a result that comes at once is not missed.
    const result = client.waitFor<JobResult>('generate_image')
    await client.joinRoom('task_base', traceId)
    return (await result).data.imageResp[0]
  }
  const publish = (imageId: string) =>
    client.ask<{ id: string }>(`POST /api/resources/v2/applications/${app.id}/publish`, {
      appId: app.id,
      imageId,
      themeColor: '101828',
      publishPost: false,
    })

  const version = await save('a moon', true)
  // Nothing has been tested yet, so there are no pictures to protect and the changed text stays in
  // the same version.
  expect(await save('a large moon', true)).toBe(version)
  const oldWork = await runTest(version)
  // Same text as in the test run, so the version holds.
  expect(await save('a large moon', false)).toBe(version)
  // Now a tested text changes, which opens a new version.
  const nextVersion = await save('a small moon', true)
  expect(nextVersion).not.toBe(version)
  // The old picture belongs to the earlier version and cannot be the cover of this one.
  expect((await publish(oldWork.id ?? '')).code).not.toBe(0)

  const work = await runTest(nextVersion)
  const published = await publish(work.id ?? '')
  const visitor = new TestClient(started.url)
  const found = await visitor.ask<Publication>(`GET /api/community/v1/publications/${app.shortId}`)
  expect(found.data).toMatchObject({ id: published.data.id, name: 'Moon Postcards', resource: { state: 10 } })
  await visitor.signIn('free@example.com')
  // Being published shows the app to others but does not open its builder record to them.
  expect((await visitor.ask(`GET /api/resources/v1/applications/${app.id}`)).code).toBe(20003)
})

// One case each for an item that is no record, a type that cannot be shown, and inputs that are no
// records.
test.each(['[null]', '[{"type":"style"}]', '[{"type":"description","text":"a","inputs":[3,null]}]'])(
  'a form that would break the lists is refused: %s',
  async form => {
    const create = { type: 'form', version: 2 }
    const { data: app } = await client.ask<ApplicationDetail>('POST /api/resources/v1/applications', create)
    const body = { appId: app.id, name: 'Odd', form, needTest: true }
    expect((await client.ask('PATCH /api/resources/v1/applications', body)).code).toBe(-2)
  },
)
