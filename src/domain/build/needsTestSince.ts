/*
 * Compares two states of a form by item id and records what was created, changed or deleted
 * between them. needsNewTest then judges from these records whether the present form has to be
 * tried again.
 */
import type { FormItem } from '#/domain/forms/model/FormItem'
import { type ItemChanges, markItemDeleted, needsNewTest } from '#/domain/forms/model/itemChanges'
import { serializeForm } from '#/domain/forms/model/serializeForm'
import { NodeState } from '#/foundation/config/formConstants'

/** Whether a result of the earlier form says nothing about the present one. */
export function needsTestSince(earlier: FormItem[], present: FormItem[]): boolean {
  const changes: ItemChanges = {}
  for (const item of present) {
    const before = earlier.find(({ id }) => id === item.id)
    if (!before) changes[item.id] = { ...item, __state__: NodeState.CREATE }
    else if (!isAlike(savedPart(item), savedPart(before))) {
      changes[item.id] = { ...findNewFields(before, item), __state__: NodeState.UPDATE }
    }
  }
  // The first loop sees present items only, so deleted ones are collected here.
  for (const item of earlier) {
    if (!present.some(({ id }) => id === item.id)) changes[item.id] = markItemDeleted(item)
  }
  return needsNewTest(present, changes)
}

/** The rest is filled in whenever the form is loaded. */
const savedPart = (item: FormItem) => serializeForm([item]).form

const findNewFields = (before: FormItem, item: FormItem) =>
  Object.fromEntries(
    Object.entries(item).filter(([name, value]) => !isAlike(value, before[name as keyof FormItem])),
  )

/**
 * Objects are compared as JSON, so the order of keys matters: {a: 1, b: 2} and {b: 2, a: 1} count
 * as different.
 */
const isAlike = (a: unknown, b: unknown) => a === b || JSON.stringify(a) === JSON.stringify(b)
