// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { settings } from '#/foundation/config/settings'
import { visit } from '#/foundation/testPage.fixture'
import { buildAppStoreUrl, buildIntentUrl, getAppLinkUrl, OpenInAppLocation, openInAppUrl } from './appLinks'

// The store address already has a query, because the builder appends its referrer with `&`.
beforeEach(() => {
  settings.playStoreUrl = 'https://store.example/details?id=app.lunor.art'
  settings.appStoreUrl = 'https://apps.example/lunor?l=en'
  localStorage.clear()
})

/** What the phone reads from a link into the app. */
function readIntent(link: string) {
  // The last group reaches to the final `;end`, so a separator that slipped in from an address
  // would show up as a further field. A link of another form leaves `extras` undefined, and the
  // test fails at the split.
  const [, target, extras] = /^intent:\/\/([^#]*)#Intent;(.*);end$/.exec(link) ?? []
  // Cutting at each `=` works because the store address is encoded and holds none in the open:
  // `package=app.lunor.art` becomes one name and one value.
  const fields = Object.fromEntries(extras.split(';').map(field => field.split('=')))
  const store = new URL(decodeURIComponent(fields['S.browser_fallback_url']))
  return { target, fields, store }
}

// The last part of the path decides: four lower-case letters or digits and at most one more
// character. So `ab12x` keeps its page, while the long number and `Ab12` lead to the bare host.
test.each([
  ['/ab12', 'site.example/ab12'],
  ['/en/ab12x?q=1', 'site.example/en/ab12x'],
  ['/', 'site.example'],
  ['/post/1810000000000000001', 'site.example'],
  ['/Ab12', 'site.example'],
])('from %s the app opens at %s', (path, target) => {
  visit(`https://site.example${path}`)
  expect(getAppLinkUrl()).toBe(target)
})

test('the store hands on where the visitor was', () => {
  visit('https://site.example/ab12?source=share&x=1')
  const { target, fields, store } = readIntent(openInAppUrl({ location: OpenInAppLocation.BANNER }))
  expect(target).toBe('site.example/ab12')
  expect(fields.package).toBe('app.lunor.art')
  // `&x=1` stays inside the referrer only because each value is encoded before the pairs are
  // joined; otherwise it would end the referrer and become a parameter of the store address.
  expect(store.searchParams.get('referrer')).toMatch(
    /^utm_source=h5,open_url=https:\/\/site\.example\/ab12\?source=share&x=1,.*,location=banner,state=logout$/,
  )
  expect(readIntent(buildIntentUrl('h5')).store.searchParams.get('referrer')).toBe('utm_source=h5')
  expect(buildAppStoreUrl('h5_banner')).toBe('https://apps.example/lunor?l=en&utm_source=h5&plan=h5_banner')
})

test('nothing in an address chooses another app or store page', () => {
  const attack = 'x;package=evil.app;end&id=evil.app#Intent;package=evil.app;end'
  // Plain, encoded once and encoded twice, so that one decoding too many on the way would set the
  // separators free and be noticed.
  for (const part of [attack, encodeURIComponent(attack), encodeURIComponent(encodeURIComponent(attack))]) {
    visit(`https://site.example/ab12?q=${part}`)
    // The referrer matters too: it goes into the store address when the session holds no entrance
    // address.
    vi.spyOn(document, 'referrer', 'get').mockReturnValue(`https://evil.example/?${part}`)
    const { fields, store } = readIntent(openInAppUrl({ location: OpenInAppLocation.POPUP }))
    expect(Object.keys(fields)).toEqual(['scheme', 'package', 'S.browser_fallback_url'])
    expect(fields.package).toBe('app.lunor.art')
    expect(store.host).toBe('store.example')
    // `getAll` shows a second `id`, which `get` would pass over.
    expect(store.searchParams.getAll('id')).toEqual(['app.lunor.art'])
  }
})
