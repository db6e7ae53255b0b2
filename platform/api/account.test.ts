/*
 * Runs guest sign-in, sign-up by mailed code and email sign-in against a platform that is really
 * started, one for all three tests. The tests share its stored users, so each works with device
 * ids or addresses of its own. Each client stands for one browser, and the mailed code is read
 * straight from the platform's world instead of a mailbox.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { LoginReply, UserInfo } from '#/foundation/api/records/people'
import type { UserProperty } from '#/foundation/api/records/plans'
import { TestClient } from '../serving/testClient'
import { type StartedPlatform, startPlatform } from '../startPlatform'
import { md5 } from '../users/passwords'

let started: StartedPlatform
const createClient = () => new TestClient(started.url)

beforeAll(async () => {
  started = await startPlatform()
})
afterAll(() => started.close())

const loginGuest = (client: TestClient, deviceId: string) =>
  client.ask<UserInfo & LoginReply>('POST /api/user/v1/accounts/tourist/login', { deviceId })

test('a device is the same guest each time, with free credits to begin with', async () => {
  const first = await loginGuest(createClient(), 'phone-1')
  // A fresh client carries no session over, so the same user id below can only come from the
  // device id.
  const client = createClient()
  const again = await loginGuest(client, 'phone-1')
  const property = await client.ask<UserProperty>('GET /api/resources/v1/assets/user-property')
  expect([first.data.register, again.data.register]).toEqual([true, false])
  expect(again.data.userId).toBe(first.data.userId)
  expect(property.data.subscribeContent).toMatchObject({ exist: false, level: 'Free' })
  expect(property.data.detailList.find(({ type }) => type === 'free')?.effective).toBe(10)
})

test('a guest who signs up with a mailed code keeps the account', async () => {
  const client = createClient()
  const guest = await loginGuest(client, 'phone-2')
  const email = 'new@example.com'
  await client.ask('POST /api/user/v1/accounts/verification-codes/email', { usage: 'register', email })
  const code = /\d{6}/.exec(started.platform.world.mail.at(-1)?.text ?? '')?.[0]
  const body = { email, password: md5('secret'), deviceId: 'phone-2', operate: 1 }
  // Codes are drawn from 100000 upwards, so '000000' is wrong every time. The miss uses up one
  // attempt and leaves the code good for the next request.
  const wrong = await client.ask('POST /api/user/v1/accounts/email', { ...body, code: '000000' })
  const right = await client.ask<LoginReply>('POST /api/user/v1/accounts/email', { ...body, code })
  expect(wrong.code).not.toBe(0)
  expect(right.data).toMatchObject({ userId: guest.data.userId, tourist: false, newBind: true })
  // Signing up empties the account's deviceId, so the same phone now begins as a new guest.
  expect((await loginGuest(createClient(), 'phone-2')).data.userId).not.toBe(guest.data.userId)
})

test('sign-in tells an unknown address from a wrong password, and ends with the session', async () => {
  const client = createClient()
  const login = (email: string, password: string) =>
    client.ask<LoginReply>('POST /api/user/v1/accounts/email/login', { email, password: md5(password) })
  // An unknown address is a successful reply with a code inside its data; a wrong password fails
  // in the outer code.
  expect(await login('nobody@example.com', 'x')).toMatchObject({ code: 0, data: { code: 110008 } })
  expect((await login('free@example.com', 'x')).code).toBeGreaterThan(0)
  expect((await login('free@example.com', 'open-sesame')).code).toBe(0)
  const { data: user } = await client.ask<UserInfo>('GET /api/user/v2/accounts')
  const { realtime } = started.platform
  await client.joinRoom('subscribe_base', user.userId)
  await client.ask('GET /api/user/v1/logout')
  expect((await client.ask('GET /api/user/v2/accounts')).code).toBe(100007)
  realtime.send('subscribe_base', user.userId, 'account_change', {})
  // The client is closed after this count, so the membership must have ended with the session.
  expect(realtime.countMembers('subscribe_base', user.userId)).toBe(0)
  client.close()
})
