import { getSizePreset } from '#/foundation/config/formConstants'
import { type FormItem, findItem } from './FormItem'

/** The size that results of a form have. */
export const resultShape = (items: FormItem[]) => getSizePreset(findItem(items, 'size')?.sizeId ?? '')
