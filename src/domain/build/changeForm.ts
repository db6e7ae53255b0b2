import { createFormItem } from '#/domain/forms/model/createFormItem'
import { syncConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import type { FormItem, FormItemFields, FormItemType } from '#/domain/forms/model/FormItem'
import {
  applyItemPatch,
  type ItemChanges,
  markItemDeleted,
  needsNewTest,
} from '#/domain/forms/model/itemChanges'
import { getUnavailableTypes } from '#/domain/forms/model/itemLimits'
import { NodeState } from '#/foundation/config/formConstants'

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

export type BuildAction =
  | { type: 'createItemV2'; payload: NewItem }
  | { type: 'updateItem'; payload: ItemPatch }
  | { type: 'deleteItem'; payload: { id: string } }

/** What the creator builds, and the run form that follows from it. */
export type Form = { buildData: FormItem[]; consumeData: FormItem[] }
/** `needsTest`: what was changed must be run again before it can be published. */
export type ChangedForm = Form & { needsTest: boolean }

/** The form after the creator's changes; nothing when none of them applies. */
export function changeForm(form: Form, actions: BuildAction[]): ChangedForm | undefined {
  return actions.reduce<ChangedForm | undefined>((changed, action) => {
    const { buildData, consumeData } = changed ?? form
    const changes: ItemChanges = {}
    const items = changeItems(buildData, action, changes)
    if (items === buildData) return changed
    const next = followChanges(items, consumeData, changes)
    return { ...next, needsTest: next.needsTest || (changed?.needsTest ?? false) }
  }, undefined)
}

function changeItems(items: FormItem[], action: BuildAction, changes: ItemChanges): FormItem[] {
  if (action.type === 'createItemV2') {
    const item = createAllowed(items, action.payload)
    if (!item) return items
    changes[item.id] = { ...item, __state__: NodeState.CREATE }
    return [...items, item]
  }
  const { id } = action.payload
  const item = id ? items.find(other => other.id === id) : undefined
  if (!item) return items
  if (action.type === 'deleteItem') {
    changes[id] = markItemDeleted(item)
    return items.filter(other => other !== item)
  }
  changes[id] = { ...action.payload, __state__: NodeState.UPDATE }
  return items.map(other => (other === item ? patchItem(item, action.payload) : other))
}

const patchItem = (item: FormItem, patch: ItemPatch) =>
  applyItemPatch(item, { ...patch } as Partial<FormItem>)

function createAllowed(items: FormItem[], { type, ...fields }: NewItem): FormItem | undefined {
  const unavailable: Partial<Record<string, boolean>> = getUnavailableTypes(items)
  const isFace = type === 'cnet' && typeof fields.position === 'number'
  if (unavailable[isFace ? 'groupPhotoCnet' : type]) return undefined
  return { ...createFormItem(type), ...fields } as FormItem
}

/** Brings the run form up to date. What somebody entered there stays, in fields that did not change. */
function followChanges(items: FormItem[], consumeItems: FormItem[], changes: ItemChanges): ChangedForm {
  const settle = <T extends object>(change: T) => ({ ...change, __state__: NodeState.NORMAL })
  const buildData = items.map(item => (item.__state__ === NodeState.NORMAL ? item : settle(item)))
  const settled = Object.fromEntries(Object.entries(changes).map(([id, change]) => [id, settle(change)]))
  return {
    buildData,
    consumeData: syncConsumeItems(buildData, consumeItems, settled),
    needsTest: needsNewTest(buildData, changes),
  }
}

export type BatchOperation =
  | { type: 'create'; payload: NewItem }
  | { type: 'update'; payload: ItemPatch }
  | { type: 'delete'; payload: { id: string } }

/** Several changes that belong together. What is deleted is not updated; new items come last. */
export function changeFormAtOnce(form: Form, operations: BatchOperation[]): ChangedForm | undefined {
  if (!operations.length) return undefined
  const changes: ItemChanges = {}
  const deleted = new Set(operations.flatMap(({ type, payload }) => (type === 'delete' ? payload.id : [])))
  const patches = new Map(
    operations.flatMap(({ type, payload }) => (type === 'update' ? [[payload.id, payload] as const] : [])),
  )
  const kept = form.buildData.flatMap(item => {
    if (deleted.has(item.id)) {
      changes[item.id] = markItemDeleted(item)
      return []
    }
    const patch = patches.get(item.id)
    if (!patch) return item
    const changed = patchItem(item, patch)
    // All of its fields count as changed.
    changes[item.id] = { ...changed, __state__: NodeState.UPDATE }
    return changed
  })
  const items = [...kept]
  for (const { type, payload } of operations) {
    // Each new item may be the last that its type allows.
    const item = type === 'create' ? createAllowed(items, payload) : undefined
    if (item) items.push(item)
  }
  return followChanges(items, form.consumeData, changes)
}

/** The run form after somebody has filled something in. */
export function fillForm(consumeData: FormItem[], patches: ItemPatch[]): FormItem[] {
  const byId = new Map(patches.map(patch => [patch.id, patch]))
  return consumeData.map(item => {
    const patch = byId.get(item.id)
    return patch ? patchItem(item, patch) : item
  })
}
