import { NodeState } from '#/foundation/config/formConstants'
import type { FormItem, FormItemType } from './FormItem'

/** What happened to an item: the changed fields, a new item, or the copy of a removed one. */
type ItemChange = {
  __state__: NodeState
  isLock?: boolean
  type?: FormItemType
  [field: string]: unknown
}

/** Changes by item id. */
export type ItemChanges = Record<string, ItemChange>

/** Changing only these never asks for a new test run. */
const META_KEYS = ['id', 'title', '__state__', 'isTitleModified', 'isProcessing', 'isUploading']

export const markItemDeleted = <T extends FormItem>(item: T): T => ({
  ...structuredClone(item),
  __state__: NodeState.DELETED,
})

/** The item with the patch's fields. The patch is marked too: the caller records it as the change. */
export function applyItemPatch<T extends FormItem>(item: T, patch: Partial<T>): T {
  patch.__state__ = NodeState.UPDATE
  return { ...structuredClone(item), ...patch }
}

type BuiltForm = { buildData: FormItem[] }
type RunForm = { consumeData: FormItem[] }

export const removeBuildItem = <S extends BuiltForm>(state: S, index: number): S => ({
  ...state,
  buildData: state.buildData.filter((_, place) => place !== index),
})

export const replaceBuildItem = <S extends BuiltForm>(state: S, item: FormItem, index: number): S => ({
  ...state,
  buildData: replaceAt(state.buildData, item, index),
})

export const replaceConsumeItem = <S extends RunForm>(state: S, item: FormItem, index: number): S => ({
  ...state,
  consumeData: replaceAt(state.consumeData, item, index),
})

const replaceAt = (items: FormItem[], item: FormItem, index: number) =>
  items.map((other, place) => (place === index ? item : other))

/** Must the app be run again before it can be published? */
export function needsNewTest(items: FormItem[], changes: ItemChanges) {
  const isTouched = items.some(item => changes[item.id] && isTestWorthy(item, changes[item.id]))
  const isRemoved = ({ __state__, type }: ItemChange) => __state__ === NodeState.DELETED && type !== 'size'
  return isTouched || Object.values(changes).some(isRemoved)
}

function isTestWorthy({ type, isLock }: FormItem, change: ItemChange) {
  if (change.__state__ === NodeState.CREATE) return type !== 'size'
  if (change.__state__ !== NodeState.UPDATE) return false
  const keys = Object.keys(change).filter(key => !META_KEYS.includes(key))
  const isLockSwitched = 'isLock' in change
  // The value of an unlocked item is only a sample: the user gives another one.
  const isValueUsed = isLockSwitched ? !isLock : isLock
  switch (type) {
    case 'style':
      return 'styles' in change || (isValueUsed ? keys.length > 0 : isLockSwitched)
    case 'wordArt':
    case 'digital':
    case 'video':
    case 'faceSwap':
      return isValueUsed ? keys.length > 0 : isLockSwitched
    case 'size':
      return isValueUsed && keys.some(key => key !== 'isLock' && !(key === 'sizeId' && !change.sizeId))
    case 'meta':
    case 'action':
      return false
    default:
      return keys.length > 0
  }
}
