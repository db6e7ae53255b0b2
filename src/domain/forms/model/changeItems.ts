import { createFormItem } from './createFormItem'
import type { FormItem, FormItemFields, FormItemType } from './FormItem'
import { getUnavailableTypes } from './itemLimits'

/** Some fields of the item with this id. */
export type ItemPatch = { id: string } & Partial<CommonFields> & Partial<AnyFields>
/** A new item: its type, and what differs from the defaults. */
export type NewItem = { type: FormItemType } & Partial<Omit<CommonFields, 'type'>> & Partial<AnyFields>

type CommonFields = Pick<FormItem, 'title' | 'isLock' | 'isTitleModified' | 'version' | 'type'>
type AnyFields = UnionToIntersection<{ [T in FormItemType]: Partial<FormItemFields[T]> }[FormItemType]>
type UnionToIntersection<U> = (U extends unknown ? (member: U) => void : never) extends (
  all: infer All,
) => void
  ? All
  : never

// A creator's items with one change. Where it doesn't fit, they stay as they are.

/** Each new item may be the last that its type allows. */
export function addItem(items: FormItem[], { type, ...fields }: NewItem): FormItem[] {
  const unavailable: Partial<Record<string, boolean>> = getUnavailableTypes(items)
  const isFace = type === 'cnet' && typeof fields.position === 'number'
  if (unavailable[isFace ? 'groupPhotoCnet' : type]) return items
  return [...items, { ...createFormItem(type), ...fields } as FormItem]
}

export const changeItem = (items: FormItem[], { id, ...patch }: ItemPatch): FormItem[] =>
  items.map(item => (item.id === id ? ({ ...item, ...patch } as FormItem) : item))

export const removeItem = (items: FormItem[], id: string): FormItem[] => items.filter(item => item.id !== id)
