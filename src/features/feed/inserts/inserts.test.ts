// @vitest-environment happy-dom
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { addBannerExpose, getBannerExposeCount } from './bannerExposeStore'
import { interleaveBanners } from './interleaveBanners'
import { FEEDS_CACHE_VERSION, loadCachedFeeds } from './loadCachedFeeds'

// The logger keeps the console that it finds when it loads.
vi.hoisted(() => {
  // This has to run before the imports are evaluated, which is why it stands in vi.hoisted.
  console.error = () => {}
  // The store of the counts reads its storage as soon as it is created, during the import. The
  // unreadable text must be there by then.
  localStorage.setItem('BANNER_EXPOSE', 'rubbish')
})

// Empties the storage only. Stores that live in modules keep what they have in memory from one
// test to the next.
beforeEach(() => localStorage.clear())

// Places count from 1 and include the banners. With the defaults a banner follows app 7 and app
// 13, hence 8 and 15. Five apps don't reach the first place, and with one banner the later places
// stay without.
it.each([
  { apps: 5, banners: 2, places: [] },
  { apps: 14, banners: 2, places: [8, 15] },
  { apps: 30, banners: 1, places: [8] },
])('puts $banners banners between $apps apps', ({ apps, banners, places }) => {
  // Banners are off by default, so the last argument has to switch them on.
  const items = interleaveBanners(Array(apps).fill('app'), Array(banners).fill('banner'), true)
  expect(items.flatMap(({ type }, at) => (type === 'banner' ? [at + 1] : []))).toEqual(places)
})

describe('the first page of the last visit', () => {
  // Takes raw text, so that broken JSON can be stored too. The version is written with it because
  // the list isn't even read when the version differs.
  const cache = (text: string, version = FEEDS_CACHE_VERSION) => {
    localStorage.setItem('LastCachedFeeds', text)
    localStorage.setItem('LastCachedFeedsVersion', version)
  }
  // Ten is the smallest number of items that is accepted; the case below that drops one has nine.
  const list = Array.from({ length: 10 }, (_, id) => ({ id }))

  it('shows at once', () => {
    cache(JSON.stringify({ list }))
    expect(loadCachedFeeds(false)).toMatchObject({ inited: true, list })
  })

  it('is not what an address with a label asks for', () => {
    cache(JSON.stringify({ list }))
    expect(loadCachedFeeds(true)).toEqual({ shouldCache: true, isTop: true })
  })

  // The object with a length of 12 would pass a check of the length alone, so it needs the check
  // for an array. Rows without a third value get the current version, so that only their text can
  // be the reason for leaving them out.
  it.each([
    ['damaged', '{"list":[1,'],
    ['of another shape', '{"list":{"length":12}}'],
    ['empty', 'null'],
    ['too short', JSON.stringify({ list: list.slice(1) })],
    ['of an older version', JSON.stringify({ list }), '240101'],
  ])('is left out when it is %s', (_, text, version = FEEDS_CACHE_VERSION) => {
    cache(text, version)
    expect(loadCachedFeeds(false)).toEqual({ shouldCache: true, isTop: true })
  })
})

it('counts the sights of a banner, over damaged counts too', () => {
  // The first count is 1, so the unreadable storage was taken as no counts at all. A given value
  // is set as it is, not added.
  expect([addBannerExpose('a'), addBannerExpose('a'), addBannerExpose('b', 3)]).toEqual([1, 2, 3])
  expect(getBannerExposeCount('a')).toBe(2)
  // The persist middleware wraps what it stores, so the counts are found under state.
  expect(JSON.parse(localStorage.getItem('BANNER_EXPOSE') ?? '').state).toEqual({ a: 2, b: 3 })
})
