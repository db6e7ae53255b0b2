import type { DescriptionInput } from '#/foundation/api/records'
import { DescriptionInputType } from '#/foundation/config/formConstants'
import { type FormItem, type FormItemOf, findItem } from './FormItem'
import type { ItemChanges } from './itemChanges'

type Options = { formVersion?: number }

/** The run form of a creator's items: what the user sees and fills in. */
export function deriveConsumeItems(items: FormItem[], options?: Options) {
  return selectConsumeItems(upgradeItems(items, options), options)
}

const versionOf = (items: FormItem[], { formVersion }: Options = {}) =>
  formVersion ?? findItem(items, 'meta')?.version ?? 1

/** Brings the items of a first-version form to today's shape. Once: it sets answers back to the creator's. */
export function upgradeItems(items: FormItem[], options?: Options): FormItem[] {
  if (versionOf(items, options) !== 1) return items
  return items.map(item => {
    if (item.type === 'style' && item.ids.length && item.styles.length) {
      return { ...item, selectId: item.ids[0] }
    }
    if (item.type === 'description' && !item.isLock) return { ...item, inputs: upgradeInputs(item) }
    return item
  })
}

function upgradeInputs({ id, title, text, inputs }: FormItemOf<'description'>): DescriptionInput[] {
  const base = { inputType: DescriptionInputType.Input, allowCustomOption: false } as const
  if (inputs.length) return inputs.map(input => ({ ...input, ...base }))
  return [{ ...base, id, title, tags: [], description: '', color: '', value: '', userValue: text }]
}

/** Of upgraded items, those that the run form shows. */
export function selectConsumeItems(items: FormItem[], options?: Options) {
  const isVersion2 = versionOf(items, options) !== 1
  const hasQwenStyle = findItem(items, 'style')?.styles[0]?.isQWen ?? false

  const isImageShown = ({ isLock, position, cnets, cnet, version }: FormItemOf<'cnet'>) => {
    if (hasQwenStyle && !isLock) return true
    const hasSettings = version === 2 || cnets.length > 0
    if (isVersion2 && hasSettings) return position !== undefined || (cnets.length > 0 && !isLock)
    return Boolean(cnet.id) && !isLock
  }

  return items.filter(item => {
    switch (item.type) {
      case 'style':
        return !item.isLock && (item.styles.length > 0 || item.ids.length > 0)
      case 'cnet':
        return isImageShown(item)
      case 'description':
        return item.inputs.length > 0
      case 'groupPhoto':
        return item.imgData !== '' && item.maskBox.length > 0
      case 'meta':
      case 'faceSwap':
        return false
      default:
        return !item.isLock
    }
  })
}

/** The run form after the creator's changes: what the user entered stays, in fields that did not change. */
export function syncConsumeItems(buildItems: FormItem[], consumeItems: FormItem[], changes: ItemChanges) {
  return deriveConsumeItems(buildItems, { formVersion: 2 }).map(derived => {
    const current = consumeItems.find(item => item.id === derived.id)
    return current ? ({ ...current, ...changes[derived.id] } as FormItem) : derived
  })
}
