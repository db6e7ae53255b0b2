/*
 * Turns the difference between two forms into a record of created, updated and deleted items by
 * id, and leaves the verdict to `needsNewTest`.
 */
import { NodeState } from '#/foundation/config/formConstants'
import type { FormItem } from '../model/FormItem'
import { type ItemChanges, markItemDeleted, needsNewTest } from '../model/itemChanges'

/** Whether a result of the earlier form says nothing about the present one. */
export function needsTestSince(earlier: FormItem[], present: FormItem[]): boolean {
  const changes: ItemChanges = {}
  for (const item of present) {
    const before = earlier.find(({ id }) => id === item.id)
    // Only the fields that differ are recorded; an item without any gets no entry.
    const fields = Object.entries(item).filter(
      ([name, value]) => !isAlike(value, before?.[name as keyof FormItem]),
    )
    if (!before) changes[item.id] = { ...item, __state__: NodeState.CREATE }
    else if (fields.length) changes[item.id] = { ...Object.fromEntries(fields), __state__: NodeState.UPDATE }
  }
  for (const item of earlier) {
    if (!present.some(({ id }) => id === item.id)) changes[item.id] = markItemDeleted(item)
  }
  return needsNewTest(present, changes)
}

/**
 * Contents count, not identity: a form read back from storage consists of new arrays and objects,
 * which must not pass for changes.
 */
const isAlike = (a: unknown, b: unknown) => a === b || JSON.stringify(a) === JSON.stringify(b)
