import { loadLocal, saveLocal } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { currentUser } from './currentUser'

/** When something was sent of which nobody knows whether it arrived. */
type Unanswered = { key: string; sentAt: number }

const MAX_KEPT = 10
/** Whoever says the same a day later means it. */
const KEPT_MS = 86_400_000
/** The clocks of the server and the phone may differ. */
const CLOCK_TOLERANCE_MS = 60_000

function readUnanswered(): Unanswered[] {
  const kept = loadLocal<unknown>(STORAGE_KEYS.UNANSWERED_SENDS)
  return Array.isArray(kept) ? kept.filter(entry => entry?.sentAt > Date.now() - KEPT_MS) : []
}

function note(key: string, sentAt?: number): void {
  const others = readUnanswered().filter(entry => entry.key !== key)
  saveLocal(STORAGE_KEYS.UNANSWERED_SENDS, sentAt ? [{ key, sentAt }, ...others].slice(0, MAX_KEPT) : others)
}

/**
 * Sends what must not stand twice, such as a comment. Where the line dies, the server may have taken it all the same:
 * `find` asks for what was made since a time, at once and before the same `content` goes out again, even from a later
 * page. Fails like `send`, whose errors mean that the server has refused.
 */
export async function sendOnce<Made>(
  content: unknown,
  send: () => Promise<Made>,
  find: (since: number) => Promise<Made | undefined>,
): Promise<Made> {
  const key = JSON.stringify([currentUser.id, content])
  const earlier = readUnanswered().find(entry => entry.key === key)
  let made = earlier && (await find(earlier.sentAt - CLOCK_TOLERANCE_MS))
  if (!made) {
    const sentAt = Date.now()
    note(key, sentAt)
    try {
      made = await send()
    } catch (problem) {
      if (problem instanceof Error) note(key)
      else made = await find(sentAt - CLOCK_TOLERANCE_MS).catch(() => undefined)
      if (!made) throw problem
    }
  }
  note(key)
  return made
}
