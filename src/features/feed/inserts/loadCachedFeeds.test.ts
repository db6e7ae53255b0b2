// @vitest-environment happy-dom
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { FEEDS_CACHE_VERSION, loadCachedFeeds } from './loadCachedFeeds'

// The logger keeps the console that it finds when it loads.
vi.hoisted(() => {
  // Hoisted above the imports, or the logger would already hold the real console.error.
  console.error = () => {}
})

// Without this the page kept by one test would be there for the next.
beforeEach(() => localStorage.clear())

describe('the first page of the last visit', () => {
  // Stores text and version separately, so a test can spoil one and leave the other valid.
  const cache = (text: string, version = FEEDS_CACHE_VERSION) => {
    localStorage.setItem('LastCachedFeeds', text)
    localStorage.setItem('LastCachedFeedsVersion', version)
  }
  // Exactly the minimum length, so one item fewer is already too short.
  const list = Array.from({ length: 10 }, (_, id) => ({ id }))

  it('shows at once', () => {
    // The label alone makes the difference to the next test, which stores the same list.
    cache(JSON.stringify({ list }))
    expect(loadCachedFeeds(false)).toMatchObject({ inited: true, list })
  })

  it('is not what an address with a label asks for', () => {
    cache(JSON.stringify({ list }))
    expect(loadCachedFeeds(true)).toEqual({ shouldCache: true, isTop: true })
  })

  // The default parameter fills in the current version for all rows but the last, whose list is
  // valid and only its version is not.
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
