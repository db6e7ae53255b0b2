// @vitest-environment happy-dom
import { beforeEach, expect, it } from 'vitest'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { getAppSourceTag, recordAppSourceHistory } from './appSourceHistory'

beforeEach(() => localStorage.clear())

it('remembers the last three lists of recommended apps', () => {
  // Order counts: ['2', '1'] differs from ['1', '2'] and is stored, but its repeat is skipped.
  // That makes four entries, and the limit of three drops the oldest, so '1' is now known only
  // from ['2', '1'].
  const lists = [['1', '2'], ['2', '1'], ['2', '1'], ['3'], ['4']]
  for (const ids of lists) recordAppSourceHistory(ids, ['a1', ''])
  expect(['1', '3', '4', '5', undefined].map(getAppSourceTag)).toEqual([
    'generate_wait',
    'generate_wait',
    'generate_wait',
    '',
    '',
  ])
  // A fourth entry again pushes out the oldest, ['2', '1'], and with it the last mention of '1'.
  recordAppSourceHistory(['5'], [])
  expect(getAppSourceTag('1')).toBe('')
})

it('starts anew when what was stored is no list', () => {
  encryptedLocalStorage.setItem(STORAGE_KEYS.APP_SOURCE, '{"a":1}')
  expect(getAppSourceTag('1')).toBe('')
  recordAppSourceHistory(['1'], [])
  expect(getAppSourceTag('1')).toBe('generate_wait')
})
