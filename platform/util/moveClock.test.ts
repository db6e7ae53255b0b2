/*
 * Runs a real platform and talks to it as a client would, moving its clock by request and then
 * looking at what has come of check-ins, plans and tasks. Each test starts its own platform and
 * client, so that no moved clock reaches the next. Results are read from the answers and, as the
 * platform runs in the same process, straight from its `world`.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { RewardLog, UserProperty } from '#/foundation/api/records/plans'
import { TestClient } from '../serving/testClient'
import { type StartedPlatform, startPlatform } from '../startPlatform'
import { DAY_MS, dateText, dayText, timeOf } from './clock'

let started: StartedPlatform
let client: TestClient
beforeEach(async () => {
  // So slow that nothing ends by itself.
  started = await startPlatform({ speed: 0.01 })
  client = new TestClient(started.url)
})
afterEach(async () => {
  client.close()
  await started.close()
})

/**
 * The answer is a text; as a number it can be compared with the real time.
 */
const moveClock = async (wishes: object) =>
  timeOf((await client.ask<{ time: string }>('POST /platform/clock', wishes)).data.time)

test('rewards, plans and dates follow the clock', async () => {
  const userId = await client.signIn('free@example.com')
  const checkIn = () => client.ask<{ first: boolean }>('POST /api/market/v1/assets-reward/sign-in/reward', {})
  const loadLog = () => client.ask<RewardLog>('POST /api/market/v2/assets-reward/sign-in/log', {})
  const user = started.platform.world.users[userId]
  await checkIn()
  const days = (await loadLog()).data.continuousDays
  // The streak counts from 1 to 7 and begins again: 3 becomes 4, and 7 becomes (7 % 7) + 1 = 1.
  await moveClock({ days: 1 })
  expect((await checkIn()).data.first).toBe(true)
  expect((await loadLog()).data.continuousDays).toBe((days % 7) + 1)
  // `Date.now()` here is the real time, so the day that the platform has gained is added by hand.
  expect(user.checkIns[0]).toBe(dayText(Date.now() + DAY_MS))

  const endDate = Date.now() + 30 * DAY_MS
  const plan = { exist: true, level: 'Plus', billInterval: 'Mo', cancel: true, endDate, resetDate: endDate }
  Object.assign(user, { plan: { ...user.plan, ...plan } })
  await client.joinRoom('subscribe_base', userId)
  // Awaited further down but begun before the clock moves, as the change may be told before the
  // answer to the move is there.
  const told = client.waitFor<UserProperty>('subscribe_change')
  // The clock goes on while the answer is on its way.
  expect(dateText(await moveClock({ to: '2099-12-24 18:00:00' }))).toMatch(/^2099-12-24 18:00:/)
  expect((await told).data.subscribeContent).toMatchObject({ exist: false, level: 'Free' })
})

test('a task ends at its time on the way, and still waits when the clock goes back', async () => {
  await client.signIn('plus@example.com')
  const body = { appId: '1820000000000000014', versionId: '1830000000000000014', newDag: true }
  const run = async () => {
    const inputs = { cnet: [], description: [] }
    const { data } = await client.ask<string>('POST /api/resources/v1/images/generate', {
      ...body,
      ...inputs,
    })
    // The task itself and no copy of an answer: its state can be read again after each move.
    return started.platform.world.tasks[data]
  }
  const task = await run()
  await moveClock({ days: 1 })
  expect(task.state).toBe(10)
  // It started within half a day of its creation, though the clock jumped a whole one: what
  // happens on the way is dated at its own time, not at the end of the jump.
  expect((task.startDate ?? 0) - timeOf(task.createDate)).toBeLessThan(DAY_MS / 2)
  // Made while the clock is a day ahead. Back at the real time it has not ended, and an hour more
  // ends it.
  const next = await run()
  expect(await moveClock({ to: 'now' })).toBeLessThanOrEqual(Date.now())
  expect(next.state).toBe(40)
  await moveClock({ minutes: 60 })
  expect(next.state).toBe(10)
})

// An unknown unit and a word for a number make the lead NaN, which fails the comparison with the
// limit. 1e9 days are a number, but far more than the 36,500 allowed.
test.each([{ weeks: 1 }, { days: 'many' }, { to: 'soon' }, { days: 1e9 }])(
  'a wish that nobody understands moves nothing: %o',
  async wishes => {
    expect((await client.ask('POST /platform/clock', wishes)).code).toBe(-2)
  },
)
