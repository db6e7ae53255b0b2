import { isRecord } from '#/foundation/state/layOver'
import { parseJson } from '#/foundation/util/parseJson'

const MAX_TERMS = 10

// What people have searched for on this device: a JSON object with a list for each user, newest first. Old clients kept
// one list for everybody, which stays one.

const parse = (text: string | null): unknown => (text ? parseJson(text) : {})

const isTerm = (term: unknown): term is string => typeof term === 'string' && term !== ''

/** The user's terms. What can't be read holds none. */
export function readHistory(text: string | null, userId: string): string[] {
  const stored = parse(text)
  const terms = isRecord(stored) && Object.hasOwn(stored, userId) ? stored[userId] : stored
  return Array.isArray(terms) ? terms.filter(isTerm).slice(0, MAX_TERMS) : []
}

/** The stored text with other terms for this user. */
export function writeHistory(text: string | null, userId: string, terms: readonly string[]): string {
  const stored = parse(text)
  const kept = terms.slice(0, MAX_TERMS)
  if (Array.isArray(stored)) return JSON.stringify(kept)
  return JSON.stringify({ ...(isRecord(stored) && stored), [userId]: kept })
}
