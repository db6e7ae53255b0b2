import { FORM_ITEM_ORDER } from '#/foundation/config/formConstants'
import { type FormItem, isPositionCnet } from './FormItem'

/** A form's items by type, in form order; views add merged groups such as "digCnet". */
type FormGroups = Partial<Record<string, FormItem[]>>

const MAX_PREVIEW_INPUTS = 2

export function groupByType(items: FormItem[]): FormGroups {
  const groups: FormGroups = {}
  for (const item of items) groups[item.type] = [...(groups[item.type] ?? []), item]
  return groups
}

/** The same groups in the given order; groups that it doesn't name come last. */
export function sortByOrder(groups: FormGroups, order: readonly string[]): FormGroups {
  const placeOf = (key: string) => (order.includes(key) ? order.indexOf(key) : order.length)
  return Object.fromEntries(Object.entries(groups).sort(([a], [b]) => placeOf(a) - placeOf(b)))
}

/** Films, photos and avatars stand in one group, and the groups in the order of all forms. */
export function groupMedia({ digital = [], cnet = [], video = [], ...others }: FormGroups): FormGroups {
  return sortByOrder({ ...others, digCnet: [...video, ...cnet, ...digital] }, FORM_ITEM_ORDER)
}

/** The first two inputs, for a compact form. The faces of a group photo are not counted. */
export function pickPreviewItems(
  { digital = [], cnet = [], video = [], ...others }: FormGroups,
  order: readonly string[],
) {
  const pictures = cnet.filter(item => item.type === 'cnet' && item.refIds.length === 0)
  const groups: FormGroups = { ...others, digCnet: [...digital, ...pictures, ...video] }
  const picked: FormGroups = {}
  let count = 0

  for (const key of order) {
    for (const item of groups[key] ?? []) {
      if (count >= MAX_PREVIEW_INPUTS) break
      if (item.type === 'description') {
        const inputs = item.inputs.slice(0, MAX_PREVIEW_INPUTS - count)
        picked[key] = [{ ...item, inputs }]
        count += inputs.length
        break
      }
      picked[key] = [...(picked[key] ?? []), item]
      if (!isPositionCnet(item)) count += 1
    }
  }
  return Object.keys(picked).length ? picked : groups
}
