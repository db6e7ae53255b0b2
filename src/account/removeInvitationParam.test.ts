// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { pageHistory } from '#/foundation/platform/pageHistory'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { removeInvitationParam } from './removeInvitationParam'

test('an invitation that has counted is forgotten', () => {
  // Here the address is changed through the browser's own history, so the check below can read the
  // result from window.location.
  pageHistory.replace = address => window.history.replaceState(null, '', address)
  pageHistory.replace('/app?invitation=abc&x=1')
  encryptedLocalStorage.setItem(STORAGE_KEYS.INVITE_CODE_MAP, { invitation: 'abc' })
  removeInvitationParam()
  expect(window.location.search).toBe('?x=1')
  // Read past the encrypted storage: null means that the key itself is gone.
  expect(localStorage.getItem(STORAGE_KEYS.INVITE_CODE_MAP)).toBeNull()
})
