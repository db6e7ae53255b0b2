import type { DateText, Id } from '#/foundation/api/records/common'

/** The order of lists: by date, and what came in the same second by its id. */
export function newestFirst<Row extends { id: Id }>(dateOf: (row: Row) => DateText | undefined) {
  return (a: Row, b: Row) =>
    compare(dateOf(b) ?? '', dateOf(a) ?? '') || b.id.length - a.id.length || compare(b.id, a.id)
}

function compare(a: string, b: string): number {
  return a === b ? 0 : a < b ? -1 : 1
}
