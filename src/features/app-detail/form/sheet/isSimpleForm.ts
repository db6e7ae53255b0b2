import type { FormItem, FormItemType } from '#/domain/forms/model/FormItem'

const SIMPLE_ITEM_TYPES: string[] = [
  'description',
  'size',
  'style',
  'cnet',
  'videoGen',
  'meta',
  'others',
  'audio',
  'faceSwap',
  'action',
] satisfies FormItemType[]

const complexTypesOf = (types: string[]) => types.filter(type => !SIMPLE_ITEM_TYPES.includes(type))

/** Whether a form has room in a sheet: one kind of larger input, and no group photo that the user brings along. */
export function isSimpleForm(items: FormItem[]): boolean {
  const groupPhoto = items.find(({ type }) => type === 'groupPhoto')
  if (groupPhoto?.isLock === false) return false
  return complexTypesOf([...new Set(items.map(({ type }) => type))]).length <= 1
}
