import type { ApplicationId } from '#/foundation/api/records/common'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import {
  CONSUME_COUNT,
  COUNTED_APP,
  FREE_COUNT,
  GENERATE_SUCCESS_COUNT,
} from '#/foundation/storage/sessionKeys'

const read = (key: string) => encryptedSessionStorage.getItem<number>(key) ?? 0
const isCounted = (appId: ApplicationId) => encryptedSessionStorage.getItem(COUNTED_APP) === appId

/** For the report of the app's next publishing. No test run is free. */
export function countTestRun(appId: ApplicationId): void {
  // Those of another app say nothing of this one.
  if (!isCounted(appId)) takeRunCounts(appId)
  encryptedSessionStorage.setItem(COUNTED_APP, appId)
  for (const key of [GENERATE_SUCCESS_COUNT, CONSUME_COUNT])
    encryptedSessionStorage.setItem(key, read(key) + 1)
  encryptedSessionStorage.setItem(FREE_COUNT, read(FREE_COUNT))
}

/** Test runs of an app since its last publishing; the next one counts anew. */
export function takeRunCounts(appId: ApplicationId) {
  const isOwn = isCounted(appId)
  const take = (key: string) => {
    const count = isOwn ? read(key) : 0
    encryptedSessionStorage.removeItem(key)
    return count
  }
  return {
    generate_success_count: take(GENERATE_SUCCESS_COUNT),
    freetrial_consume: take(FREE_COUNT),
    points_consume: take(CONSUME_COUNT),
  }
}
