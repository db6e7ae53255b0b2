// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useUserStore } from '#/account/useUserStore'
import { getProperties, updateChannel } from './marketingChannel'

const DAY_MS = 86_400_000
const channel = () => {
  const { source, plan, traceId } = getProperties()
  return [source, plan, traceId]
}

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers()
})
afterEach(() => vi.useRealTimers())

test('the campaign of a visitor lasts a day, or until the sign-in', () => {
  updateChannel('?source=x&plan=y&traceId=z')
  updateChannel('')
  expect(channel()).toEqual(['x', 'y', 'z'])
  // One millisecond past the limit, since an age of exactly a day still counts. Only the trace id
  // and the date are dropped.
  vi.setSystemTime(Date.now() + DAY_MS + 1)
  updateChannel('')
  expect(channel()).toEqual(['x', 'y', ''])

  updateChannel('?source=x&plan=y&traceId=z')
  // From here on the query is ignored: a signed-in user's call only forgets the campaign, so
  // 'other' is never stored.
  useUserStore.setState({ userState: { userId: '1' } })
  updateChannel('?source=other')
  expect(channel()).toEqual(['x', 'y', ''])
})

test('a visit begins with the first page of the day', () => {
  window.history.replaceState(null, '', '/first')
  // Called for its side effect: the first reading writes the visit record.
  getProperties()
  window.history.replaceState(null, '', '/second')
  expect(getProperties().firstenterurl).toBe('/first')
  // Visits are counted in whole seconds and last through second 86,400, so a full extra second is
  // needed to end one.
  vi.setSystemTime(Date.now() + DAY_MS + 1000)
  expect(getProperties().firstenterurl).toBe('/second')
})
