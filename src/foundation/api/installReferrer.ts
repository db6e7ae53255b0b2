import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

/** Tells the server which campaign brought the user, when the host app knows it. */
export function installReferrer(): { encryption?: string } {
  const encryption = localStorage.getItem(STORAGE_KEYS.GOOGLE_PLAY_REFERRER)
  return encryption ? { encryption } : {}
}
