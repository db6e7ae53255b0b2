import { type FormItem, isPositionCnet, itemsOf } from './FormItem'
import { isValidItem } from './isValidItem'

/** Of these one filled input is enough. */
const SHARED_TYPES: FormItem['type'][] = ['cnet', 'description']

/** Ids of the inputs that keep the form from being run; the run form marks them and shows the first one. */
export function findMissingIds(items: FormItem[], isNodeApp = false): string[] {
  const isEnough = (type: FormItem['type']) =>
    !isNodeApp && SHARED_TYPES.includes(type) && itemsOf(items, type).some(isValidItem)
  return items
    .filter(item => (isPositionCnet(item) ? !item.imgData : !isValidItem(item) && !isEnough(item.type)))
    .map(({ id }) => id)
}
