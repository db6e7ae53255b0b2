import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { CONSUME_COUNT, FREE_COUNT, GENERATE_SUCCESS_COUNT } from '#/foundation/storage/sessionKeys'

const read = (key: string) => encryptedSessionStorage.getItem<number>(key) ?? 0

/** For the report of the next publishing. No test run is free. */
export function countTestRun(): void {
  for (const key of [GENERATE_SUCCESS_COUNT, CONSUME_COUNT])
    encryptedSessionStorage.setItem(key, read(key) + 1)
  encryptedSessionStorage.setItem(FREE_COUNT, read(FREE_COUNT))
}

/** Test runs since the last publishing; the next one counts anew. */
export function takeRunCounts() {
  const take = (key: string) => {
    const count = read(key)
    encryptedSessionStorage.removeItem(key)
    return count
  }
  return {
    generate_success_count: take(GENERATE_SUCCESS_COUNT),
    freetrial_consume: take(FREE_COUNT),
    points_consume: take(CONSUME_COUNT),
  }
}
