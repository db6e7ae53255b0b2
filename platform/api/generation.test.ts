/*
 * Tests runs from the outside: a client signs in, starts a run over HTTP and follows it through
 * messages in rooms, with its state, its pictures and the credits it takes. Each test has a
 * platform of its own, and some reach into its world to find or prepare data. Where the order of
 * messages matters, the wait is set up before the step that causes them.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { ListPage } from '#/foundation/api/records/common'
import type { CreditBucket, UserProperty } from '#/foundation/api/records/plans'
import type { TaskNotifyMessage } from '#/foundation/api/records/posts'
import type { JobResult, SimilarStyles, Task } from '#/foundation/api/records/tasks'
import { TestClient } from '../serving/testClient'
import { type StartedPlatform, startPlatform } from '../startPlatform'

const BOAT = { appId: '1820000000000000014', versionId: '1830000000000000014', newDag: true, cnet: [] }
const VARIABLE = 'description_17357292000000001'

let started: StartedPlatform
let client: TestClient

// Starting anew for each test lets them change credits, runs and users without disturbing one
// another.
beforeEach(async () => {
  started = await startPlatform()
  client = new TestClient(started.url)
})
afterEach(async () => {
  client.close()
  await started.close()
})

/**
 * Resolves to the whole answer, refusals included: tests read its code, or its data, which is the
 * trace id of the run. The body can be replaced to ask for another app or resolution.
 */
const run = (value: string, body: object = BOAT) =>
  client.ask<string>('POST /api/resources/v1/images/generate', {
    ...body,
    description: [{ id: VARIABLE, value }],
  })

/**
 * Credits lie in several buckets, so the balance is the sum of what is still effective in each.
 */
const countCredits = async () => {
  const { data } = await client.ask<UserProperty>('GET /api/resources/v1/assets/user-property')
  return data.detailList.reduce((sum: number, bucket: CreditBucket) => sum + bucket.effective, 0)
}

test('a run is announced, waits, runs and ends with a picture of its own', async () => {
  const userId = await client.signIn('plus@example.com')
  await client.joinRoom('sidebar_base', userId)
  const states: number[] = []
  // Must begin before the run, or the first states could be missed. The condition also records
  // each state it sees, and state 10 ends the wait.
  const follow = client.waitFor<TaskNotifyMessage>('notify', ({ taskCreate, taskState }) => {
    const task = taskCreate?.[0] ?? taskState?.[0]
    if (task) states.push(task.state)
    return task?.state === 10
  })
  const before = await countCredits()
  const { data: traceId } = await run('a red boat')
  const { data } = await follow
  const [image] = data.taskState?.[0].images ?? []
  // Compares the whole list, so a repeated or skipped state fails as well.
  expect(states).toEqual([40, 30, 10])
  expect(image).toMatchObject({ traceId, appId: BOAT.appId, creationInfo: 'size:1024*768' })
  expect(await countCredits()).toBe(before - 1)

  // The room of the run is joined after its end: the result has waited there.
  const result = client.waitFor<JobResult>('generate_image')
  await client.joinRoom('task_base', traceId)
  // The picture in the late result has to be the one that was announced before.
  expect((await result).data.imageResp[0].id).toBe(image.id)

  // Fetches a picture as base64, so that two of them can be compared by content and not by name.
  const load = async (name: string) => {
    const response = await fetch(
      `${started.url}/assets/images/app_${image.appId}/${image.appVersionId}/${name}`,
    )
    return Buffer.from(await response.arrayBuffer()).toString('base64')
  }
  await run('a green submarine')
  const other = await client.waitFor<TaskNotifyMessage>(
    'notify',
    message => message.taskState?.[0].state === 10,
  )
  // Another prompt for the same app has to give other bytes.
  expect(await load(image.image)).not.toBe(await load(other.data.taskState?.[0].images[0].image ?? ''))
})

// The words of the prompt decide how these runs fail.
test.each([
  ['something forbidden', 310202],
  ['this will fail', 310000],
])('a run of "%s" ends with code %i and gives the credits back', async (value, code) => {
  const userId = await client.signIn('free@example.com')
  await client.joinRoom('sidebar_base', userId)
  const before = await countCredits()
  // Waits for state 20, the failed end, and is set up before the run so that a quick failure isn't
  // missed.
  const failure = client.waitFor<TaskNotifyMessage>('notify', message => message.taskState?.[0].state === 20)
  await run(value)
  expect((await failure).data.taskState?.[0].respCode?.code).toBe(code)
  // The run was accepted and failed later, so an equal balance means that nothing stays charged.
  expect(await countCredits()).toBe(before)
})

test('the platform itself keeps the limits', async () => {
  // Takes any app for members from the world, so the test doesn't depend on a certain id.
  const [members] = Object.values(started.platform.world.apps).filter(app => app.isForMembers)
  await client.signIn('empty@example.com')
  expect((await run('no credits')).code).toBe(810012)
  await client.signIn('free@example.com')
  expect((await run('for members', { ...BOAT, appId: members.id })).code).toBe(333032)
  const sharper = { ...BOAT, videoSpecs: { resolution: 3 } }
  expect((await run('in full HD', sharper)).msg).toContain('part of every plan')
  expect((await run('one')).code).toBe(0)
  // Follows right after the accepted run, which still occupies the user's place.
  expect((await run('two at once')).code).toBe(411003)
  const user = Object.values(started.platform.world.users).find(({ email }) => email === 'free@example.com')
  // Sets the count of runs directly instead of waiting for three runs to end; the next one counts
  // as the fourth.
  if (user) user.runs[BOAT.appId] = 3
  expect((await run('the fourth')).code).toBe(333032)
})

test('tasks and rooms belong to their user', async () => {
  const userId = await client.signIn('plus@example.com')
  const { data: traceId } = await run('mine')
  // A second client on the same platform, signed in as another user.
  const stranger = new TestClient(started.url)
  await stranger.signIn('free@example.com')
  expect((await stranger.joinRoom('sidebar_base', userId)).code).toBe(20003)
  expect((await stranger.joinRoom('task_base', traceId)).code).toBe(20003)
  const tasks = await stranger.ask<ListPage<Task>>('GET /api/resources/v1/task/task-pend/list')
  // The run of the first user mustn't show up in the stranger's list of pending tasks.
  expect(tasks.data.list).toEqual([])
  stranger.close()
})

test('while one waits, nothing is offered that the client cannot open', async () => {
  const address = `GET /api/resources/v2/images/generate-similar-style-recommend?appId=${BOAT.appId}`
  const { data } = await client.ask<SimilarStyles>(address)
  expect(data.recommends).toHaveLength(6)
  expect(data.recommends.map(({ shortId }) => shortId)).not.toContain('kale3')
})

test.each([
  ['free@example.com', true],
  ['plus@example.com', false],
])('the pictures of %s: our mark lies on them: %s', async (email, isWatermarkImage) => {
  // The two accounts differ in their plan: pictures carry the mark for the free one and not for
  // the paying one.
  await client.signIn(email)
  const { data } = await run('a red boat')
  const result = client.waitFor<JobResult>('generate_image')
  await client.joinRoom('task_base', data)
  // Matching against a list of one also checks that the run made exactly one picture.
  expect((await result).data.imageResp).toMatchObject([{ isWatermarkImage }])
})
