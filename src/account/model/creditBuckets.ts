/*
 * Adds up credit rows of one kind, field by field; without a matching row the result is the
 * all-zero bucket it starts from.
 */
import type { CreditBucket } from '#/foundation/api/records/plans'

export function emptyBucket(type: CreditBucket['type']): CreditBucket {
  return { type, original: 0, total: 0, freeze: 0, effective: 0 }
}

/** The server may send several rows of one kind. */
export function sumBucket(rows: Partial<CreditBucket>[], type: CreditBucket['type']): CreditBucket {
  // Paid rows with 20 and 5 effective credits give 25; a row lacking the field adds nothing.
  return rows
    .filter(row => row.type === type)
    .reduce<CreditBucket>(
      (sum, row) => ({
        type,
        original: sum.original + (row.original ?? 0),
        total: sum.total + (row.total ?? 0),
        freeze: sum.freeze + (row.freeze ?? 0),
        effective: sum.effective + (row.effective ?? 0),
      }),
      emptyBucket(type),
    )
}
