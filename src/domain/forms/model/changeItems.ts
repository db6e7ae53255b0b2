import { createFormItem } from './createFormItem'
import type { FormItem, FormItemFields, FormItemType } from './FormItem'
import { getUnavailableTypes } from './itemLimits'

/** Some fields of the item with this id. */
type ItemPatch = { id: string } & Partial<CommonFields> & Partial<AnyFields>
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
  const item = createFormItem(type)
  const title = isFace ? item.title : findFreeTitle(items, item.title)
  return [...items, { ...item, title, ...fields } as FormItem]
}

/** "Picture", "Picture 2": people tell them apart before their creator names them. */
function findFreeTitle(items: FormItem[], title: string): string {
  const isTaken = (name: string) => items.some(item => item.title === name)
  let free = title
  for (let number = 2; isTaken(free); number++) free = `${title} ${number}`
  return free
}

export const changeItem = (items: FormItem[], { id, ...patch }: ItemPatch): FormItem[] =>
  items.map(item => (item.id === id ? ({ ...item, ...patch } as FormItem) : item))

/** What people read above an input: an item's own title, or that of one of its inputs. */
export interface TitleChange {
  id: string
  inputId?: string
  title: string
}

export const renameItem = (items: FormItem[], { id, inputId, title }: TitleChange): FormItem[] =>
  items.map(item => {
    if (item.id !== id) return item
    // A prompt without inputs asks for itself as a whole.
    if (!('inputs' in item) || !inputId || inputId === id) return { ...item, title, isTitleModified: true }
    return { ...item, inputs: item.inputs.map(input => (input.id === inputId ? { ...input, title } : input)) }
  })

export const removeItem = (items: FormItem[], id: string): FormItem[] => items.filter(item => item.id !== id)
