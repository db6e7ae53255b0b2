// @vitest-environment happy-dom
import { afterAll, expect, it, vi } from 'vitest'
import { startPlatform } from '../../platform/startPlatform'

// Both are read when the client's modules load.
vi.hoisted(() => {
  // Hoisted code runs before the imports, so the platform checks already see the app's user agent.
  Object.defineProperty(navigator, 'userAgent', { value: 'Android Mobile orvo.art.app' })
  console.debug = () => {}
})

const platform = await startPlatform()
afterAll(() => platform.close())

it('signs the device in as a guest, but never in place of somebody who was faster', async () => {
  await import('#/phone/wire')
  const { useUserStore } = await import('#/account/useUserStore')
  const { identifyUser, touristLogin } = await import('./identifyUser')
  // Taken from the store once, these getters still answer for the state of the moment after each
  // setState below.
  const { getUserId, getIsTourist } = useUserStore.getState()
  localStorage.setItem('device_id', 'phone-1')

  // With a user present, touristLogin returns at its first check and posts no login.
  useUserStore.setState({ userState: { userId: '7' } })
  await touristLogin()
  expect(getUserId()).toBe('7')

  useUserStore.setState({ userState: {} })
  await touristLogin()
  expect(getIsTourist()).toBe(true)

  // Who is known stays, and a refusal is not the last word.
  useUserStore.setState({ userState: { userId: getUserId() } })
  platform.platform.faults.order({ path: 'v2/accounts', code: 5 })
  // After a failed attempt identifyUser waits 1000 ms and tries again, so this step takes at least
  // that long.
  await identifyUser()
  expect(getIsTourist()).toBe(true)
})
