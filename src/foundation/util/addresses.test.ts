// @vitest-environment happy-dom
import { beforeEach, describe, expect, test } from 'vitest'
import { path, withQuery } from '#/foundation/api/path'
import { env } from '#/foundation/config/env'
import { appImageUrl, ensureAbsoluteImageUrl, styleCoverUrls } from '#/foundation/media/assetUrls'
import { cdnImageUrl, scaleWatermarkOffset, watermarkedUrl } from '#/foundation/media/cdnImageUrl'
import { androidIntentUrl } from '#/foundation/pageServices/divertShareLink'
import { pageHistory } from '#/foundation/platform/pageHistory'
import { visit } from '#/foundation/testPage.fixture'
import { splitTextByUrls } from './typedText'
import { getUrlParam, syncFilterQuery } from './urlQuery'

const base = env.staticBaseUrl
/**
 * Changes the address in place, without loading a page, so the code under test reads it from
 * `window.location`.
 */
const open = (address: string) => window.history.replaceState(null, '', address)

// `change` gets the present query and returns the new one; writing the result straight into the
// address lets the tests read it back.
pageHistory.replaceQuery = (path, change) => open(path + change(window.location.search))
beforeEach(() => visit('http://localhost/'))

test('an id cannot lead a request elsewhere', () => {
  const resolve = (id: string) => new URL(path`/api/images/${id}/like`, 'http://x').pathname
  // An encoded slash keeps the whole id in one segment. URL parsing resolves "%2E%2E" just like
  // "..", so dots are encoded twice: ".." becomes "%252E%252E".
  expect(['a1b2', '../../logout', '..', '.', 'x?y#z'].map(resolve)).toEqual([
    '/api/images/a1b2/like',
    '/api/images/..%2F..%2Flogout/like',
    '/api/images/%252E%252E/like',
    '/api/images/%252E/like',
    '/api/images/x%3Fy%23z/like',
  ])
  // False is a value to send, not a missing one.
  expect(withQuery('/api/like', { addition: false })).toBe('/api/like?addition=false')
})

describe('query values', () => {
  // A plus sign stays a plus. A lone "%" and "%E9" are not valid UTF-8 escapes: the first comes
  // back as written, the second as the character with code 0xE9, "é". The name must match in full,
  // so "hid" does not answer for "id".
  test.each([
    ['ID', '/?a=1&id=%41', 'A'],
    ['q', '/?q=%E7%8C%AB+b', '猫+b'],
    ['q', '/?q=50%&x=1', '50%'],
    ['q', '/?q=caf%E9', 'café'],
    ['id', '/#/app?id=7', '7'],
    ['id', '/?id=7#top', '7'],
    ['id', '/?id=7#/app', '7'],
    ['id', '/?hid=1', null],
    ['id', '/', null],
  ])('%s of %s is %s', (name, address, value) => {
    expect(getUrlParam(name, address)).toBe(value)
  })
})

test('a filter goes into the address and comes back as it was', () => {
  open('/ja/app?keyword=x&from=y')
  // The default sort and the empty keyword leave the address, while `from`, which is no part of
  // the filter, stays behind the filter's own values.
  syncFilterQuery({ sortType: 'popular', labelId: 7, keyword: '' }, '/ja/app')
  expect(window.location.pathname + window.location.search).toBe('/ja/app?labelId=7&from=y')
  // Unencoded, the "&" would end the value early and the "%" would break its decoding.
  syncFilterQuery({ keyword: 'a&b 50% 猫' }, '/ja/app')
  expect(getUrlParam('keyword')).toBe('a&b 50% 猫')
  expect(getUrlParam('from')).toBe('y')
})

test('nothing in the address of a page chooses another app to open', () => {
  // Semicolons separate the fields of an intent address, so a package named in the token or in the
  // fragment could count as a second one. Both routes are tried at once.
  open(`/app/a1?share_token=${encodeURIComponent('t;package=evil;end')}#Intent;package=evil;end`)
  const intent = androidIntentUrl()
  expect(intent).toMatch(/^intent:\/\/localhost\/app\/a1#Intent;scheme=https;package=app\.lunor\.art;/)
  expect(intent).not.toContain(';package=evil')
})

test('files are found on the content network', () => {
  expect(appImageUrl('1', '2', 'a b.png')).toBe(`${base}/assets/images/app_1/2/a%20b.png`)
  // Without its second part there is no address at all, rather than one with a gap in the path.
  expect(appImageUrl('1', '', 'a.png')).toBe('')
  expect(styleCoverUrls('["a.png"]')).toEqual([`${base}/assets/style/cover_image/a.png`])
  expect(ensureAbsoluteImageUrl('https://a.example/b.PNG')).toBe('https://a.example/b.PNG')
})

test('pictures are asked for at the size they are shown', () => {
  const query = '?imageMogr2/format/webp/thumbnail/360x/quality/60/interlace/0'
  expect(cdnImageUrl('/a.png', { resize: 360 })).toBe(`/a.png${query}`)
  // Films, animations, addresses that already have a query, and blob or data addresses must come
  // back untouched, even when a size and a watermark are asked for.
  const unchanged = ['', '/a.mp4', '/a.gif', '/a.png?x', 'blob:1', 'data:image/png;a=b;base64,AA']
  expect(unchanged.map(address => cdnImageUrl(address, { resize: 360, watermarkProps: {} }))).toEqual(
    unchanged,
  )
  // The cast gets a number past the type checker, as loosely typed data might bring one.
  expect(cdnImageUrl(7 as never)).toBe('')
  expect(watermarkedUrl('/a.png', { dy: 20 })).toMatch(/^\/a\.png\?watermark\/1\/image\/.+\/dy\/20\//)
  // The watermark picture does not get a watermark itself.
  expect(watermarkedUrl('/watermark.png', {})).toBe('/watermark.png')
  // At 1080 by 1920 the offset triples, from 20 to 60, and is written with two decimals.
  expect(scaleWatermarkOffset({ width: 1080, height: 1920 }, '20')).toBe('60.00')
})

test('links are found in a text', () => {
  // The parts joined together give the text again, spaces included. A bare domain such as "c.com"
  // counts as a link too.
  expect(splitTextByUrls('see https://a.example/b and c.com now')).toEqual([
    { isUrl: false, text: 'see ' },
    { isUrl: true, text: 'https://a.example/b' },
    { isUrl: false, text: ' and ' },
    { isUrl: true, text: 'c.com' },
    { isUrl: false, text: ' now' },
  ])
  expect(splitTextByUrls('none')).toEqual([{ isUrl: false, text: 'none' }])
})
