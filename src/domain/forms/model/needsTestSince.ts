import type { FormItem } from './FormItem'
import { serializeForm } from './serializeForm'

/** Changing only these never asks for a new test run. */
const META_KEYS = ['id', 'title', 'isTitleModified', 'isProcessing', 'isUploading']

/** Whether results of the earlier form say nothing about the present one: it must be run again before it is published. */
export function needsTestSince(earlier: FormItem[], present: FormItem[]): boolean {
  const isMissing = (item: FormItem, others: FormItem[]) => !others.some(({ id }) => id === item.id)
  if (earlier.some(item => item.type !== 'size' && isMissing(item, present))) return true
  return present.some(item => {
    const before = earlier.find(({ id }) => id === item.id)
    if (!before) return item.type !== 'size'
    return before !== item && !isAlike(savedPart(item), savedPart(before)) && isTestWorthy(before, item)
  })
}

function isTestWorthy(before: FormItem, item: FormItem): boolean {
  const keys = Object.entries(item)
    .filter(([name, value]) => !isAlike(value, before[name as keyof FormItem]))
    .flatMap(([name]) => (META_KEYS.includes(name) ? [] : name))
  const isLockSwitched = keys.includes('isLock')
  // The value of an unlocked item is only a sample: the user gives another one.
  const isValueUsed = isLockSwitched ? !item.isLock : item.isLock
  switch (item.type) {
    case 'style':
      return keys.includes('styles') || (isValueUsed ? keys.length > 0 : isLockSwitched)
    case 'wordArt':
      // Its picture follows from its letters.
      return isValueUsed ? keys.some(key => key !== 'imgData') : isLockSwitched
    case 'digital':
    case 'video':
    case 'faceSwap':
      return isValueUsed ? keys.length > 0 : isLockSwitched
    case 'size':
      return isValueUsed && keys.some(key => key !== 'isLock' && !(key === 'sizeId' && !item.sizeId))
    case 'meta':
    case 'action':
      return false
    default:
      return keys.length > 0
  }
}

/** The rest is filled in whenever the form is loaded. */
const savedPart = (item: FormItem) => serializeForm([item]).form

const isAlike = (a: unknown, b: unknown) => a === b || withoutTitles(a) === withoutTitles(b)

/** Inputs have some, too. */
const withoutTitles = (value: unknown) =>
  JSON.stringify(value, (name, part) => (name === 'title' ? undefined : part))
