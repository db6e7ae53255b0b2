import type { FormItem, FormItemOf } from '#/domain/forms/model/FormItem'

/** These are filled in already, or need no answer. */
const QUIET_TYPES: FormItem['type'][] = ['style', 'size', 'cnet', 'meta', 'others']

const isFreePhoto = (item: FormItem): item is FormItemOf<'cnet'> =>
  item.type === 'cnet' && item.refIds.length === 0 && item.position === undefined

/** The only thing that a simple form asks for: one photo. Nothing for forms that ask for more. */
export function findPhotoItem(items: FormItem[]): FormItemOf<'cnet'> | undefined {
  if (items.some(({ type }) => !QUIET_TYPES.includes(type))) return undefined
  const photos = items.filter(isFreePhoto)
  return photos.length === 1 ? photos[0] : undefined
}
