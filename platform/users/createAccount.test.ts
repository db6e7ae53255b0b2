/*
 * Runs one platform for the whole file and talks to it over HTTP to check ordered accounts,
 * refused orders and ordered faults. The tests share the started platform and one client, so each
 * signs in as somebody it has just ordered instead of relying on who was signed in before. Both
 * the clock and the set of users carry over from test to test.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { BehaviorQuery } from '#/foundation/api/records/people'
import type { UserProperty } from '#/foundation/api/records/plans'
import { TestClient } from '../serving/testClient'
import { type StartedPlatform, startPlatform } from '../startPlatform'
import type { createAccount } from './createAccount'

let started: StartedPlatform
let client: TestClient
beforeAll(async () => {
  started = await startPlatform()
  client = new TestClient(started.url)
})
afterAll(async () => {
  // The clock is read without naming a platform, so the 40 days added below are taken back before
  // this platform closes.
  await client.ask('POST /platform/clock', { to: 'now' })
  await started.close()
})

const order = (wishes: object) =>
  client.ask<ReturnType<typeof createAccount>>('POST /platform/accounts', wishes)
const readProperty = async () =>
  (await client.ask<UserProperty>('GET /api/resources/v1/assets/user-property')).data

test('somebody new has what was ordered, however long the world has been open', async () => {
  await client.ask('POST /platform/clock', { days: 40 })
  const wishes = { like: 'trial', credits: 7, runs: 3, results: 2 }
  // The second order is sent only after the first is answered, so it finds the first name taken
  // and gets the next number.
  const [first, second] = [(await order(wishes)).data, (await order(wishes)).data]
  expect(second.email).not.toBe(first.email)

  expect(await client.signIn(second.email)).toBe(second.userId)
  const { detailList, currentBenefits } = await readProperty()
  // The 7 ordered credits are all free ones; paid and one-time credits start at 0, even where the
  // model account has some.
  expect(detailList.map(({ effective }) => effective)).toEqual([7, 0, 0])
  expect(currentBenefits.length).toBeGreaterThan(0)
  const query: Partial<BehaviorQuery>[] = [{ action: 'generate_success' }]
  const counted = await client.ask<{ totalValue: number }[]>(
    'POST /api/resources/statistic/v1/user-behaviour',
    query,
  )
  expect(counted.data[0].totalValue).toBe(3)
  const results = await client.ask<{ list: unknown[] }>('GET /api/resources/v1/task/task-pend/list')
  expect(results.data.list).toHaveLength(2)

  await client.signIn((await order({ like: 'plus@example.com' })).data.email)
  expect((await readProperty()).subscribeContent).toMatchObject({ exist: true, level: 'Plus' })
})

test.each([{ like: 'nobody' }, { credits: -1 }, { runs: 'many' }, { results: -1 }])(
  'an order that cannot be met makes nobody: %o',
  async wishes => {
    // The users are counted in the platform's own memory. This matters for a wish such as
    // `results: -1`, which is refused only after the user has been added, so the user must be
    // removed again.
    const count = Object.keys(started.platform.world.users).length
    expect((await order(wishes)).code).toBe(-2)
    expect(Object.keys(started.platform.world.users)).toHaveLength(count)
  },
)

test('a fault meets only whoever has ordered it while signed in', async () => {
  const other = new TestClient(started.url)
  for (const person of [client, other]) await person.signIn((await order({})).data.email)
  const ask = async (person: TestClient) => (await person.ask('GET /api/user/v2/accounts')).code
  await client.ask('POST /platform/faults', { path: 'v2/accounts', code: 7 })
  // The order of asking matters: the other person gets 0 while the fault is still waiting, its
  // owner then gets 7, and the next answer is 0 again because a fault is used up once.
  expect([await ask(other), await ask(client), await ask(client)]).toEqual([0, 7, 0])
})
