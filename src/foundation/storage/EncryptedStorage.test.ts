// @vitest-environment happy-dom
import { createDecipheriv } from 'node:crypto'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { settings } from '#/foundation/config/settings'
import { encryptedLocalStorage as storage } from './EncryptedStorage'
import { saveLocal, takeLocal } from './plainStorage'

beforeEach(() => {
  localStorage.clear()
  // The clock stands still at this time, so `time` and `expire` can be compared exactly.
  vi.useFakeTimers({ now: 1_000_000 })
})
afterEach(() => vi.useRealTimers())

/**
 * Reads with Node's own cipher instead of `getItem`: a change made to both `encipher` and
 * `decipher` would go unnoticed if they only checked each other.
 */
const readPlain = (key: string) => {
  const decipher = createDecipheriv('aes-128-cbc', settings.storageKey, settings.storageVector)
  return JSON.parse(decipher.update(localStorage.getItem(key) ?? '', 'hex', 'utf8') + decipher.final('utf8'))
}

test('values lie enciphered in the agreed form', () => {
  storage.setItem('a', { name: '猫' }, 10)
  expect(localStorage.getItem('a')).toMatch(/^[0-9a-f]+$/)
  expect(readPlain('a')).toEqual({ value: { name: '猫' }, time: 1_000_000, expire: 1_010_000 })
  storage.setFlag('b')
  storage.setFlag('c', 5)
  // Flags share one entry, so the second `setFlag` must keep the first. Without a time a flag
  // lasts 86400 seconds: 1,000,000 + 86,400,000 = 87,400,000.
  expect(readPlain('VGTToken')).toEqual({
    b: { value: 'b', time: 1_000_000, expire: 87_400_000 },
    c: { value: 'c', time: 1_000_000, expire: 1_005_000 },
  })
})

test('values and flags end with their time', () => {
  storage.setItem('short', 1, 10)
  // Zero is falsy but a value all the same: `getItem` tests the entry around it, not the value.
  storage.setItem('long', 0)
  expect(storage.getFlag('flag')).toBe(true)
  storage.setFlag('flag', 10)
  expect(storage.getFlag('flag')).toBe(false)
  // Exactly the ten seconds: an entry has ended as soon as the clock reaches `expire`, not a
  // millisecond later.
  vi.advanceTimersByTime(10_000)
  expect(storage.getFlag('flag')).toBe(true)
  expect(storage.getItem('short')).toBeUndefined()
  expect(localStorage.getItem('short')).toBeNull()
  expect(storage.getItem('long')).toBe(0)
})

test.each(['rubbish', 'abcd', '', 'ffffffffffffffffffffffffffffffff', '{"value":1}'])(
  'damaged text %j counts as nothing',
  text => {
    localStorage.setItem('a', text)
    localStorage.setItem('VGTToken', text)
    expect(storage.getItem('a')).toBeUndefined()
    expect(storage.getFlag('a')).toBe(true)
    // Unreadable flags count as an empty set, so this write replaces the damaged text.
    storage.setFlag('a')
    expect(storage.getFlag('a')).toBe(false)
  },
)

test('a value left for the next is taken once', () => {
  saveLocal('a', { b: 1 })
  expect(takeLocal('a')).toEqual({ b: 1 })
  expect(takeLocal('a')).toBeUndefined()
  localStorage.setItem('a', 'plain text')
  // The text is removed before it is parsed, so a bad one raises once and is gone at the next
  // call.
  expect(() => takeLocal('a')).toThrow()
})
