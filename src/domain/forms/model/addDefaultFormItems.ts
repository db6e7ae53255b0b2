import { createDefaultStyle } from './createDefaultStyle'
import { createFormItem } from './createFormItem'
import { type FormItem, findItem } from './FormItem'

/** Every picture has a style, a size and the face setting; a form app has a prompt, too. */
export const PICTURE_TYPES = ['style', 'size', 'others'] as const
const FORM_TYPES = ['style', 'size', 'description', 'others'] as const

/** Adds what is missing of these. */
export function addDefaultFormItems(
  items: FormItem[],
  types: readonly (typeof FORM_TYPES)[number][] = FORM_TYPES,
): FormItem[] {
  const missing = types.filter(type => !findItem(items, type))
  return [...items, ...missing.map(type => (type === 'style' ? createDefaultStyle() : createFormItem(type)))]
}
