import type { DescriptionInput } from '#/foundation/api/records/forms'
import { DescriptionInputType } from '#/foundation/config/formConstants'
import { type FormItem, type FormItemOf, findItem } from './FormItem'

type Options = {
  /** Else the form says it itself. */
  formVersion?: number
}

/** The run form of a form's items: what the user sees and fills in. Answers given before stay. */
export function deriveConsumeItems(items: FormItem[], options: Options = {}): FormItem[] {
  const version = options.formVersion ?? findItem(items, 'meta')?.version ?? 1
  return selectShown(version === 1 ? items.map(upgradeItem) : items, version)
}

/** Items of a first-version form in today's shape; an upgraded item stays as it is. */
function upgradeItem(item: FormItem): FormItem {
  if (item.type === 'style' && item.styles.length && item.ids.length && !item.ids.includes(item.selectId)) {
    return { ...item, selectId: item.ids[0] }
  }
  return item.type === 'description' && !item.isLock ? { ...item, inputs: upgradeInputs(item) } : item
}

function upgradeInputs({ id, title, text, inputs }: FormItemOf<'description'>): DescriptionInput[] {
  const freeText = { inputType: DescriptionInputType.Input, allowCustomOption: false } as const
  if (inputs.length) return inputs.map(input => ({ ...input, ...freeText }))
  return [{ ...freeText, id, title, tags: [], description: '', color: '', value: '', userValue: text }]
}

function selectShown(items: FormItem[], version: number) {
  const isQwen = findItem(items, 'style')?.styles[0]?.isQWen ?? false
  return items.filter(item => {
    switch (item.type) {
      case 'style':
        return !item.isLock && (item.styles.length > 0 || item.ids.length > 0)
      case 'cnet':
        return (isQwen && !item.isLock) || isImageShown(item, version)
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

function isImageShown(item: FormItemOf<'cnet'>, formVersion: number) {
  // Images of the second version carry a list of settings, those of the first one control net.
  const hasSettings = item.version === 2 || item.cnets.length > 0
  if (formVersion === 1 || !hasSettings) return Boolean(item.cnet.id) && !item.isLock
  return item.position !== undefined || (item.cnets.length > 0 && !item.isLock)
}
