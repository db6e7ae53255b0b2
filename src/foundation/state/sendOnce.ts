import { loadLocal, saveLocal } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { serverClock } from '#/foundation/util/serverClock'
import { DAY_MS } from '#/foundation/util/spans'
import { wait } from '#/foundation/util/wait'
import { currentUser } from './currentUser'

/** Something was sent of which nobody knows whether it arrived. Until then it may still do so. Both in server time. */
type Unanswered = { key: string; sentAt: number; mayArriveUntil: number }
type Find<Made> = (since: number) => Promise<Made | undefined>

const MAX_KEPT = 10
/** Whoever says the same a day later means it. */
const KEPT_MS = DAY_MS
/** Dates of the server are whole seconds. */
const CLOCK_TOLERANCE_MS = 2000
/** A page that was left doesn't take back what it has sent. */
const UNDER_WAY_MS = 15_000
/** A line that died may have delivered all of it before, to a server that is still at work. */
const LATE_MS = 4000
const LOOK_AGAIN_MS = 1500
/** The clock may be set right meanwhile. */
const MAX_LOOKS = UNDER_WAY_MS / LOOK_AGAIN_MS

const underWay = new Map<string, Promise<unknown>>()

function readUnanswered(): Unanswered[] {
  const kept = loadLocal<unknown>(STORAGE_KEYS.UNANSWERED_SENDS)
  return Array.isArray(kept) ? kept.filter(entry => entry?.sentAt > serverClock.now() - KEPT_MS) : []
}

function note(key: string, entry?: Omit<Unanswered, 'key'>): void {
  const others = readUnanswered().filter(other => other.key !== key)
  saveLocal(STORAGE_KEYS.UNANSWERED_SENDS, entry ? [{ key, ...entry }, ...others].slice(0, MAX_KEPT) : others)
}

/**
 * Sends what must not stand twice, such as a comment. What is under way already is not sent again: whoever sends the
 * same `content` meanwhile gets the answer of the first. Where the line dies, the server may have taken it all the same:
 * `find` asks for what was made since a time, at once and before the same content goes out again, even from a later
 * page. Fails like `send`, whose errors mean that the server has refused.
 */
export function sendOnce<Made>(content: unknown, send: () => Promise<Made>, find: Find<Made>): Promise<Made> {
  const key = JSON.stringify([currentUser.id, content])
  const running = underWay.get(key) as Promise<Made> | undefined
  if (running) return running
  const sending = deliver(key, send, find).finally(() => underWay.delete(key))
  underWay.set(key, sending)
  return sending
}

async function deliver<Made>(key: string, send: () => Promise<Made>, find: Find<Made>): Promise<Made> {
  const earlier = readUnanswered().find(entry => entry.key === key)
  let made = earlier && (await lookFor(earlier, find))
  if (!made) {
    const sentAt = serverClock.now()
    note(key, { sentAt, mayArriveUntil: sentAt + UNDER_WAY_MS })
    try {
      made = await send()
    } catch (problem) {
      if (problem instanceof Error) note(key)
      else {
        // A status of the server is an answer, after which nothing comes any more.
        const attempt = { sentAt, mayArriveUntil: serverClock.now() + (problem ? 0 : LATE_MS) }
        note(key, attempt)
        made = await lookFor(attempt, find).catch(() => undefined)
      }
      if (!made) throw problem
    }
  }
  note(key)
  return made
}

async function lookFor<Made>(
  { sentAt, mayArriveUntil }: Omit<Unanswered, 'key'>,
  find: Find<Made>,
): Promise<Made | undefined> {
  for (let looks = 1; ; looks++) {
    const made = await find(sentAt - CLOCK_TOLERANCE_MS)
    if (made || looks >= MAX_LOOKS || !(serverClock.now() < mayArriveUntil)) return made
    await wait(LOOK_AGAIN_MS)
  }
}
