import type { FormItem, FormItemOf } from './FormItem'

/** Faces belong to the group photo, and a picture taken from another item needs no input of its own. */
export function hasOwnImageInput(item: FormItem): item is FormItemOf<'cnet'> {
  return item.type === 'cnet' && item.refIds.length === 0 && item.position === undefined
}
