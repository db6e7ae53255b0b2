// @vitest-environment happy-dom
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import { TestClient } from '../../../../../platform/serving/testClient'

/**
 * followRewards waits a second before its first check-in, so the default timeout of waitFor, also
 * one second, would be too short.
 */
const PATIENCE = { timeout: 10_000 }

let page: ClientPage
let client: Awaited<ReturnType<typeof load>>

/**
 * The client's modules are imported here and not at the top, so that they are evaluated only after
 * beforeAll has opened the page.
 */
async function load() {
  const { followRewards } = await import('./followRewards')
  const { useRewardStore } = await import('#/domain/plans/useRewardStore')
  const { useCheckInStore } = await import('#/domain/plans/useCheckInStore')
  const { PopupId } = await import('#/foundation/popupIds')
  const { Toast } = await import('#/foundation/util/Toast')
  const { enterHomePages } = await import('#/navigation/homePages')
  enterHomePages()
  return {
    followRewards,
    useRewardStore,
    useCheckInStore,
    PopupId,
    Toast,
    stack: await import('#/navigation/popupStack'),
  }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await load()
})
afterAll(() => page.close())

/**
 * Stands for a return to the tab: followRewards listens to this event and checks in at once,
 * without waiting for its start delay.
 */
const comeBack = () => document.dispatchEvent(new Event('visibilitychange'))
const isOpen = () => client.stack.isPopupOpen(client.PopupId.CheckInPopup)
const isSettled = () => client.useCheckInStore.getState().isSettled

/**
 * Each test signs in as a different user, since a check-in made in one test would still count in
 * the next. The undo is registered as a hook, so it also runs when a test fails and resets the
 * shared check-in state.
 */
async function start(email: string) {
  const userId = await page.signIn(email)
  const stop = client.followRewards(userId)
  onTestFinished(() => {
    stop()
    client.stack.clearStack()
  })
  return { userId, stop }
}

test('the day is announced once, and only when nothing else is on the screen', async () => {
  // The other popup is opened before following starts, so the announcement finds the screen taken
  // and has to wait.
  client.stack.openStack(client.PopupId.FeedbackPopup)
  await start('free@example.com')
  comeBack()
  // The second return comes while the first request is still under way and is dropped by the
  // isAsking guard.
  comeBack()
  // The balance doesn't wait for whoever is busy.
  await vi.waitFor(() => expect(isSettled()).toBe(true), PATIENCE)
  expect(client.useRewardStore.getState().log.continuousDays).toBeGreaterThan(0)
  expect(client.useCheckInStore.getState().unannounced).toBeGreaterThan(0)
  expect(isOpen()).toBe(false)

  await client.stack.popStack()
  await vi.waitFor(() => expect(isOpen()).toBe(true), PATIENCE)
  client.stack.clearStack()
  // Opening the popup has removed the session's mark of an unannounced check-in, so another return
  // only settles the balance.
  comeBack()
  await new Promise(resolve => setTimeout(resolve, 1000))
  expect(isOpen()).toBe(false)
})

test('who leaves the page before the announcement gets it on the next one', async () => {
  client.stack.openStack(client.PopupId.FeedbackPopup)
  const { userId, stop } = await start('lapsed@example.com')
  await vi.waitFor(() => expect(isSettled()).toBe(true), PATIENCE)
  // Stopping withdraws the waiting popup before the stack is cleared; the other way round, the
  // freed screen could still let it open. The mark in sessionStorage stays and makes the second
  // followRewards announce the day.
  stop()
  client.stack.clearStack()
  onTestFinished(client.followRewards(userId))
  await vi.waitFor(() => expect(isOpen()).toBe(true), PATIENCE)
})

test('who has checked in on another device sees the balance and no popup', async () => {
  // The other device collects the day's reward before the page starts following. The page's own
  // check-in is then not the first and has no mark, so it settles without an announcement.
  const phone = new TestClient(page.url)
  await phone.signIn('plus@example.com')
  await phone.ask('POST /api/market/v1/assets-reward/sign-in/reward', {})
  phone.close()
  await start('plus@example.com')
  await vi.waitFor(() => expect(isSettled()).toBe(true), PATIENCE)
  expect(isOpen()).toBe(false)
})

test('a refusal is told once; it keeps nobody from their balance', async () => {
  const error = vi.spyOn(client.Toast, 'error')
  // Two refusals, one for each return below. Both requests fail, but hasComplained lets only the
  // first show a toast.
  page.platform.faults.order({ path: 'sign-in/reward', code: 500, times: 2 })
  await start('standard@example.com')
  comeBack()
  await vi.waitFor(() => expect(isSettled()).toBe(true), PATIENCE)
  comeBack()
  await new Promise(resolve => setTimeout(resolve, 200))
  expect(error).toHaveBeenCalledTimes(1)
})

test('who leaves within the first second is not checked in', async () => {
  const { userId, stop } = await start('premium@example.com')
  // The array is the test platform's own record, so its length is noted now and read again after
  // the wait.
  const { checkIns } = page.platform.world.users[userId]
  const before = checkIns.length
  stop()
  // Longer than the start delay of 1000 ms, so a timer that stop() had failed to clear would have
  // fired by now.
  await new Promise(resolve => setTimeout(resolve, 1300))
  expect([checkIns.length, isSettled()]).toEqual([before, false])
})
