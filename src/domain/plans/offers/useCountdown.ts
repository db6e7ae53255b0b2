/*
 * Counts down to a moment and gives the time left as texts, as milliseconds and in parts. The
 * target is found once, when the view mounts: a given one, a stored one that is still ahead, or a
 * new round. A clock tick each second then renews the time left, and with isLoop a new round
 * starts when it reaches zero.
 */
import { useEffect, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { DAY_MS, HOUR_MS, MINUTE_MS, SECOND_MS } from '#/foundation/util/spans'

export interface CountdownOptions {
  customTargetTime?: number | string
  /** Keeps the target of each user under this id, so that reopening the view doesn't start anew. */
  localTargetTimeId?: string
  isLoop?: boolean
  /** Hours, or those of each further round and those of the first. */
  duration?: number | [loop: number, first: number]
}

/**
 * Without an id or a known user there is no key, and the target lives only as long as the view.
 */
const storageKeyOf = (id: string | undefined, userId: string) =>
  id && userId ? `${id}_${userId}` : undefined

function startRound(hours: number, storageKey: string | undefined): number {
  const target = Date.now() + hours * HOUR_MS
  // The text form holds whole seconds, so a target that is read back may lie up to a second
  // earlier.
  if (storageKey) localStorage.setItem(storageKey, new Date(target).toString())
  return target
}

function findTarget(
  { customTargetTime, duration = 0 }: CountdownOptions,
  storageKey: string | undefined,
): number {
  if (customTargetTime !== undefined) return new Date(customTargetTime).getTime()
  const stored = storageKey ? Date.parse(localStorage.getItem(storageKey) ?? '') : Number.NaN
  // A missing or unreadable entry parses to NaN, which fails this comparison and starts a new
  // round just as a past one does.
  if (stored > Date.now()) return stored
  return startRound(Array.isArray(duration) ? duration[1] : duration, storageKey)
}

const twoDigits = (value: number) => String(value).padStart(2, '0')

/** Time left of an offer: its texts, the milliseconds, and the milliseconds in parts. */
export function useCountdown(options: CountdownOptions) {
  const { customTargetTime, localTargetTimeId, isLoop = false, duration = 0 } = options
  const userId = useUserStore(state => state.userState.userId ?? '')
  const storageKey = storageKeyOf(localTargetTimeId, userId)
  const [target, setTarget] = useState(() => findTarget(options, storageKey))
  const [now, setNow] = useState(Date.now)
  const timeLeft = Math.max(0, target - now)

  useEffect(() => {
    // The clock is read afresh at each tick, so late or skipped ticks don't add up to an error.
    const timer = setInterval(() => setNow(Date.now()), SECOND_MS)
    return () => clearInterval(timer)
  }, [])

  useEffect(() => {
    if (timeLeft > 0 || !isLoop || customTargetTime !== undefined) return
    // With a duration of [24, 2], the first round lasts 2 hours and each later one 24.
    setTarget(startRound(Array.isArray(duration) ? duration[0] : duration, storageKey))
  }, [timeLeft, isLoop, userId])

  const parts = {
    days: Math.floor(timeLeft / DAY_MS),
    hours: Math.floor(timeLeft / HOUR_MS) % 24,
    minutes: Math.floor(timeLeft / MINUTE_MS) % 60,
    seconds: Math.floor(timeLeft / SECOND_MS) % 60,
    milliseconds: timeLeft % SECOND_MS,
  }
  // The texts have no days, so the hours take them in and may pass 23. 93,784,500 ms are 1 day, 2
  // hours, 3 minutes, 4 seconds and 500 ms, shown as 26, 03 and 04.
  const texts = {
    hours: twoDigits(parts.days * 24 + parts.hours),
    minutes: twoDigits(parts.minutes),
    seconds: twoDigits(parts.seconds),
  }
  return [texts, timeLeft, parts] as const
}
