/*
 * Runs changeFollow against a signed-in page with a platform whose faults and users the test
 * controls. It checks the optimistic change, the way back after a refusal, and the server's last
 * word on the relation.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import type { LivePerson } from '../livePeople'

const CREATOR = '1810000000000000010'

let page: ClientPage
let ownId: string

beforeAll(async () => {
  page = await openClientPage()
  ownId = await page.signIn('free@example.com')
})
afterAll(() => page.close())

test('somebody is followed and left again, on every screen that shows them', async () => {
  // These modules load only after beforeAll has opened the page and signed in.
  const { livePeople } = await import('../livePeople')
  const { changeFollow } = await import('./changeFollow')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const onProfile: LivePerson = { userId: CREATOR, followType: 0 }
  // Has no followType of its own, so what it reads must come from the shared live record.
  const onApp: LivePerson = { userId: CREATOR }
  const relations = () => [onProfile, onApp].map(person => livePeople.read(person).followType)
  const change = (follows: boolean) => changeFollow(onProfile, follows, { from: 'profile' })

  await change(true)
  expect(relations()).toEqual([20, 20])

  page.platform.faults.order({ path: '/follow/', code: 5, msg: 'Not today' })
  const refused = change(false)
  // Read before the reply is awaited: relationAfter(20, false) gives 0 at once.
  expect(relations()).toEqual([0, 0])
  await expect(refused).resolves.toBe(false)
  expect(relations()).toEqual([20, 20])
  expect(useToastStore.getState().notices.map(({ content }) => content)).toContain('Not today')

  await change(false)
  expect(relations()).toEqual([0, 0])
  // Only the server's answer says that they follow back.
  page.platform.world.users[CREATOR].follows.push(ownId)
  // Locally 0 becomes 20; the reply then raises it to 30.
  await change(true)
  expect(relations()).toEqual([30, 30])
})
