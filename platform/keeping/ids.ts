import { randomInt } from 'node:crypto'
import type { Id, ShortId } from '#/foundation/api/records/common'

const LETTERS = 'abcdefghjkmnpqrstuvwxyz'
const DIGITS = '23456789'

/** A new id of 19 digits, larger than `lastId`. */
export function nextId(lastId: string): Id {
  const now = BigInt(Date.now()) * 1000n + 19n * 10n ** 17n
  const next = BigInt(lastId) + 1n
  return String(now > next ? now : next)
}

/** Five letters and digits with at least one digit: an address of letters only would name a page. */
export function createShortId(isTaken: (id: ShortId) => boolean): ShortId {
  const pick = (from: string) => from[randomInt(from.length)]
  const id = pick(LETTERS) + pick(LETTERS) + pick(LETTERS + DIGITS) + pick(LETTERS + DIGITS) + pick(DIGITS)
  return isTaken(id) ? createShortId(isTaken) : id
}

export function seedOf(text: string): number {
  let value = 2166136261
  for (const character of text) value = Math.imul(value ^ (character.codePointAt(0) ?? 0), 16777619)
  return value >>> 0
}
