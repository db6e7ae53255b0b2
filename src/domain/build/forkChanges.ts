import type { ApplicationId, Id } from '#/foundation/api/records/common'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { TRIED_COPIES, UN_MODIFIED_APP } from '#/foundation/storage/localKeys'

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

/** Results of a copy as it came say nothing of changes. Those make another version. */
export function noteTriedCopy(appId: ApplicationId, versionId: Id): void {
  try {
    encryptedLocalStorage.setItem(TRIED_COPIES, { ...readTriedCopies(), [appId]: versionId })
  } catch {
    // As above.
  }
}

export const isTriedCopy = (appId: ApplicationId, versionId: Id): boolean =>
  readTriedCopies()[appId] === versionId

const readTriedCopies = () => encryptedLocalStorage.getItem<Record<ApplicationId, Id>>(TRIED_COPIES) ?? {}

const readModifiedForks = () =>
  encryptedLocalStorage.getItem<Record<ApplicationId, true>>(UN_MODIFIED_APP) ?? {}
