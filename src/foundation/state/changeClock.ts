/** Grows with each change that the server has accepted since the page was loaded. */
let time = 0

const ASKED_AT = Symbol('asked at')
type Dated = { [ASKED_AT]?: number }

/**
 * Tells whether an answer of the server contains a change already: it does if it was asked for after the change was
 * accepted. Every record of an answer carries that time, and passes it on to what it is spread into.
 */
export const changeClock = {
  now: () => time,

  /** Goes on from where the page before a reload has left off. */
  set(kept: number): void {
    time = kept
  },

  /** The server has accepted a change. */
  tick(): number {
    time += 1
    return time
  },

  /** Notes on all records of an answer when it was asked for. */
  date(answer: unknown, askedAt: number): void {
    // As long as nothing has changed, there is nothing to tell apart.
    if (askedAt === 0 || typeof answer !== 'object' || answer === null) return
    if (!Array.isArray(answer)) (answer as Dated)[ASKED_AT] = askedAt
    for (const part of Object.values(answer)) changeClock.date(part, askedAt)
  },

  /** Records without a date are older than any change: the page came with them, or a visit before. */
  dateOf: (record: object): number => (record as Dated)[ASKED_AT] ?? 0,

  withDate: <Item extends object>(record: Item, date: number): Item => ({ ...record, [ASKED_AT]: date }),
}
