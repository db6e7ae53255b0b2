// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { brandConfig } from '#/foundation/config/brandConfig'
import { onPlayReferrer } from './onPlayReferrer'
import { type InstallReferrerInfo, parseInstallReferrer } from './parseInstallReferrer'
import { UserOrigin, useUserOriginStore } from './useUserOriginStore'

const toHex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex')

/** Seals a text as the advertiser does. */
async function seal(text: string, key = brandConfig.installReferrerKey): Promise<string> {
  const iv = crypto.getRandomValues(new Uint8Array(12))
  const cipherKey = await crypto.subtle.importKey('raw', Buffer.from(key, 'hex'), 'AES-GCM', false, [
    'encrypt',
  ])
  // Web Crypto appends the 16-byte tag to the ciphertext, which is where `openPayload` expects it.
  const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, cipherKey, new TextEncoder().encode(text))
  const payload = JSON.stringify({ source: { data: toHex(new Uint8Array(data)), nonce: toHex(iv) } })
  // Encoded twice because it is decoded twice: by URLSearchParams and then by `readAd`. The
  // encoding also hides the commas of the JSON, which the parser would otherwise turn into '&'.
  return `utm_source=apps.facebook.com&utm_content=${encodeURIComponent(encodeURIComponent(payload))}`
}

beforeEach(() => {
  localStorage.clear()
  // The store lives as long as the module, so clearing localStorage alone would carry one test's
  // origin into the next.
  useUserOriginStore.setState({ userType: UserOrigin.UNKNOWN_USER })
  vi.spyOn(console, 'error').mockImplementation(() => {})
})

/**
 * The space after the colon matters: `ad_info` must come back as the very text that was sealed,
 * not as JSON written anew.
 */
const AD = '{"campaign_group_id": 120}'

// The referrers are made by functions so that sealing runs inside each test. A search term
// outranks the source 'share', and 'h5' must match exactly here. The foreign key is a valid 32
// bytes long, so it is the decryption that fails, not the import of the key.
test.each<[string, () => Promise<string> | string, InstallReferrerInfo]>([
  ['a share', () => 'utm_source=share,share_info=abc', { source: 'share', share_info: 'abc' }],
  ['a search', () => 'utm_source=share&utm_term=cats', { source: 'search', search_content: 'cats' }],
  ['a landing page', () => 'utm_source=h5', { source: 'h5', open_url: '', entrance_url: '' }],
  ['its variant', () => 'utm_source=h5_hero', { source: 'unknown' }],
  ['an ad', () => seal(AD), { source: 'ad', ad_channel: 'meta', ad_info: AD }],
  ['an ad of others', () => seal(AD, 'ab'.repeat(32)), { source: 'unknown' }],
  ['an ad without content', () => 'utm_source=apps.instagram.com', { source: 'unknown' }],
])('%s is told from the install referrer', async (_, makeReferrer, info) => {
  expect(await parseInstallReferrer(await makeReferrer())).toEqual(info)
})

test('the first referrer decides on the origin, the latest on the invitation', async () => {
  // The parser calls this 'unknown', but the store looks only for the text 'utm_source=h5' and so
  // finds SEO. The stored parse result then keeps the second referrer from changing the origin.
  await onPlayReferrer('utm_source=h5_hero')
  expect(useUserOriginStore.getState().userType).toBe(UserOrigin.SEO_ORIGIN_USER)
  await onPlayReferrer('utm_source=share,share_info=abc')
  expect(useUserOriginStore.getState().userType).toBe(UserOrigin.SEO_ORIGIN_USER)
  expect(localStorage.getItem('google_play_referrer')).toBe('utm_source=share,share_info=abc')
})

test('a referrer that says nothing turns only an unknown origin into "other"', () => {
  const { setUserType, initUserTypeWithReferrer } = useUserOriginStore.getState()
  // An empty referrer matches no channel, so the outcome depends only on the origin known before.
  initUserTypeWithReferrer('')
  expect(useUserOriginStore.getState().userType).toBe(UserOrigin.OTHER_USER)
  setUserType(UserOrigin.GOOGLE_ORIGIN_USER)
  initUserTypeWithReferrer('')
  expect(useUserOriginStore.getState().userType).toBe(UserOrigin.GOOGLE_ORIGIN_USER)
})
