// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { settings } from '#/foundation/config/settings'
import { visit } from '#/foundation/testPage.fixture'
import { buildAndroidLinks, divertShareLink } from './divertShareLink'
import { trackVisitAndLeave } from './trackVisitAndLeave'

// The fake clock drives `Date.now()` too, so the seconds that are reported follow exactly from the
// timers that a test advances.
beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
})
afterEach(() => vi.useRealTimers())

function show(state: 'visible' | 'hidden') {
  // Without `configurable`, the second call could not define the property again.
  Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
  document.dispatchEvent(new Event('visibilitychange'))
}

test('visits are reported in order, short ones without their time', async () => {
  const calls: string[] = []
  const sendBeacon = vi.fn()
  Object.assign(navigator, { sendBeacon })
  // Read anew at each call of `logLeave`, so the test can switch from a refused record to an
  // accepted one.
  let record: { data: string } | undefined
  trackVisitAndLeave({
    reportAppOpen: () => void calls.push('open'),
    reportAppClose: () => void calls.push('close'),
    reportShareJump: () => void calls.push('share'),
    reportPageLeave: () => void calls.push('page'),
    logLeave: async ({ activeSeconds }) => {
      calls.push(`leave ${activeSeconds}`)
      return record
    },
  })
  // Half a second rounds down to 0, so this first leave is not logged. Coming back restarts the
  // count, and the 2500 ms after it round down to 2.
  vi.advanceTimersByTime(500)
  show('hidden')
  show('visible')
  vi.advanceTimersByTime(2500)
  localStorage.setItem('isSharing', 'true')
  show('hidden')
  // The share is reported ahead of the leave, and the page's exposure ends last.
  expect(calls).toEqual(['open', 'close', 'page', 'open', 'share', 'leave 2', 'close', 'page'])
  expect(localStorage.getItem('isSharing')).toBe('false')
  expect(localStorage.getItem('isShareJump')).toBe('true')

  window.dispatchEvent(new Event('beforeunload'))
  // The beacon is sent after an awaited answer: advancing by nothing lets that promise settle
  // first.
  await vi.advanceTimersByTimeAsync(0)
  expect(sendBeacon).not.toHaveBeenCalled()
  record = { data: '{}' }
  window.dispatchEvent(new Event('beforeunload'))
  await vi.advanceTimersByTimeAsync(0)
  expect(sendBeacon).toHaveBeenCalledOnce()
})

test('the time of a page that is unloaded is reported once', () => {
  const logLeave = vi.fn(async () => undefined)
  const report = () => {}
  trackVisitAndLeave({
    reportAppOpen: report,
    reportAppClose: report,
    reportShareJump: report,
    reportPageLeave: report,
    logLeave,
  })
  vi.advanceTimersByTime(3000)
  // Unloading reports 3 seconds and starts the count again, so the hiding that follows finds 0 and
  // logs nothing.
  window.dispatchEvent(new Event('beforeunload'))
  show('hidden')
  expect(logLeave).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ activeSeconds: 3 }))
})

test('a shared page asks for the app only where a store lists it', () => {
  const userAgent = vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android Mobile')
  const link = document.body.appendChild(Object.assign(document.createElement('a'), { id: 'deepLink' }))
  visit('https://site.example/pen28?source=share')
  divertShareLink()
  expect(link.href).toBe('')
  // The settings object is shared and not put back afterwards, so a test that depends on this
  // address sets its own.
  settings.playStoreUrl = 'https://store.example/details?id=app'
  divertShareLink()
  // The store's address sits encoded inside the link: its `?` and `=` appear as `%3F` and `%3D`,
  // and `%26` is the `&` that follows it.
  expect(link.href).toMatch(
    /^intent:.+\/pen28\?source=share#Intent;.+=https%3A%2F%2Fstore\.example%2Fdetails%3Fid%3Dapp%26/,
  )
  userAgent.mockRestore()
})

test('a shared address cannot name another app or page to open', () => {
  const attack = 'x;package=evil.app;S.browser_fallback_url=https://evil.example;end'
  // Encoded, the token reaches the address as one value; the fragment after it is written out
  // plainly.
  const page = `https://site.example/app/1?source=share&share_token=${encodeURIComponent(attack)}#Intent;package=evil.app;end`
  settings.playStoreUrl = 'https://store.example/details?id=app.lunor.art'
  const { appLink, storeLink } = buildAndroidLinks(page)
  expect(appLink.match(/package=/g)).toHaveLength(1)
  expect(appLink.match(/#Intent;scheme=https;package=([^;]+);/)?.[1]).toBe('app.lunor.art')
  // The group ends at the first semicolon, so this matches only if the whole store link is encoded
  // into one field.
  expect(appLink.match(/;S\.browser_fallback_url=([^;]+);end$/)?.[1]).toBe(encodeURIComponent(storeLink))
  // A plain token is still passed on to the store, with its `=` encoded as `%3D`.
  expect(buildAndroidLinks('https://site.example/a?share_token=Ab12').storeLink).toContain(
    'share_info%3DAb12',
  )
})
