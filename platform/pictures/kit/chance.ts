/**
 * Makes chance repeatable: a text can be hashed to an unsigned 32-bit number, and such a number
 * seeds a generator that keeps its own state.
 */
export type Random = () => number

export function hashText(text: string): number {
  let value = 2166136261
  for (const character of text) value = Math.imul(value ^ (character.codePointAt(0) ?? 0), 16777619)
  return value >>> 0
}

/** Numbers from 0 to 1, the same row for the same seed. */
export function createRandom(seed: number): Random {
  let state = seed >>> 0
  return () => {
    state = (state + 0x6d2b79f5) >>> 0
    let value = Math.imul(state ^ (state >>> 15), 1 | state)
    value = (value + Math.imul(value ^ (value >>> 7), 61 | value)) ^ value
    return ((value ^ (value >>> 14)) >>> 0) / 4294967296
  }
}

export function pickFrom<T>(list: readonly T[], random: Random): T {
  // The list must not be empty; `random` has to stay below 1.
  return list[Math.floor(random() * list.length)] as T
}
