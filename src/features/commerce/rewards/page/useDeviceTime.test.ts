// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { requestEvents } from '#/foundation/events/requestEvents'
import type { ApiExchange } from '#/foundation/net/ApiExchange'
import { renderHook } from '#/foundation/renderView.fixture'
import { useDeviceTime } from './useDeviceTime'

const HOUR_MS = 3_600_000

// The order of the rows matters: the measured lead lives in the module and outlasts each case. The
// last row expects the 20 hours that the row before it has set.
test.each<[method: ApiExchange['method'], serverLeadMs: number, expected: number]>([
  ['POST', 2000, 0],
  ['POST', -20 * HOUR_MS, 20 * HOUR_MS],
  // Kept by the browser: the device's clock was found out before.
  ['GET', -50 * HOUR_MS, 20 * HOUR_MS],
])('after a %s answered with a clock %i ms ahead, deadlines move by %i', async (method, lead, expected) => {
  // An HTTP date has no milliseconds; rounding to whole minutes swallows that loss along with the
  // 2 seconds of the first row.
  const headers = new Headers({ date: new Date(Date.now() + lead).toUTCString() })
  const body = { code: 0, msg: '', data: null } as ApiExchange['body']
  requestEvents.emit('answered', { method, headers, status: 200, body, url: '/', data: undefined })
  // With a deadline of 0, the result is the shift alone: a server 20 hours behind moves it 20
  // hours later.
  const { read } = await renderHook(() => useDeviceTime(0))
  expect(read()).toBe(expected)
})
