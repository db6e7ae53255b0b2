import type { ApplicationId } from '#/foundation/api/records/common'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { UN_MODIFIED_APP } from '#/foundation/storage/localKeys'

// Copies of others' apps can be published once they differ from the original. Present means changed, whatever the key says.

export function markForkModified(appId: ApplicationId): void {
  const modified = readModifiedForks()
  if (modified[appId]) return
  try {
    encryptedLocalStorage.setItem(UN_MODIFIED_APP, { ...modified, [appId]: true })
  } catch {
    // The storage is full. The server will know.
  }
}

export const isForkModified = (appId: ApplicationId): boolean => readModifiedForks()[appId] ?? false

const readModifiedForks = () =>
  encryptedLocalStorage.getItem<Record<ApplicationId, true>>(UN_MODIFIED_APP) ?? {}
