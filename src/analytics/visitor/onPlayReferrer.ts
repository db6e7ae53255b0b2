/*
 * Handles an install referrer in two parts. The invite token and the raw text follow the latest
 * call, and a referrer without a token removes the earlier one. Parsing and the user's origin
 * follow the first call only.
 */
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { keepText } from '#/foundation/storage/plainStorage'
import { SESSION_KEYS, STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { useUserOriginStore } from './useUserOriginStore'

/** The host hands over the text that the store gave it when the app was installed; it is read once. */
export async function onPlayReferrer(referrer: string): Promise<void> {
  const inviteToken = new URLSearchParams(referrer.replace(',', '&')).get('share_info')
  if (inviteToken) encryptedSessionStorage.setItem(SESSION_KEYS.INVITE, inviteToken)
  else encryptedSessionStorage.removeItem(SESSION_KEYS.INVITE)
  keepText(localStorage, STORAGE_KEYS.GOOGLE_PLAY_REFERRER, referrer)

  // Even a result of 'unknown' is stored as non-empty JSON, so it also ends later attempts.
  if (localStorage.getItem(STORAGE_KEYS.REFERRER_DECODE_RESULT)) return
  const { parseInstallReferrer } = await import('./parseInstallReferrer')
  const install = await parseInstallReferrer(referrer)
  keepText(localStorage, STORAGE_KEYS.REFERRER_DECODE_RESULT, JSON.stringify(install))
  useUserOriginStore.getState().initUserTypeWithReferrer(referrer)
}
