import { changeItem } from '#/domain/forms/model/changeItems'
import {
  type FormItem,
  type FormItemOf,
  isCnet,
  isPositionCnet,
  itemsOf,
} from '#/domain/forms/model/FormItem'
import { CNET_KIND_OPTIONS, CnetKindV2 } from '#/domain/forms/model/imageInputCatalog'
import type { CnetSetting } from '#/foundation/api/records/forms'

/** What takes something from a picture of the creator's, or from one that people bring. */
export type ControlledItem = FormItemOf<'cnet' | 'groupPhoto'>

const MAX_CONTROLS = 4
const FIRST_STRENGTH = 7
const KINDS: string[] = CNET_KIND_OPTIONS.map(({ id }) => id)

/** Older forms have kinds that are not offered any more. */
export const isOldKind = (kind: string) => !KINDS.includes(kind)

/** What can be taken from this picture, in the order in which it is offered. Faces of a group have cards of their own. */
export function offeredKinds(item: ControlledItem): string[] {
  if (isPositionCnet(item)) return []
  return item.type === 'groupPhoto' ? KINDS.filter(kind => kind !== CnetKindV2.FACE) : KINDS
}

const holds = ({ cnets }: ControlledItem, kind: string) => cnets.some(({ cnetId }) => cnetId === kind)

/** Why a kind cannot be added to the item. */
export function findRefusal(
  items: FormItem[],
  item: ControlledItem,
  kind: string,
): 'taken' | 'full' | undefined {
  if (holds(item, kind)) return undefined
  const isFaceOfGroup = isPositionCnet(item) && kind === CnetKindV2.FACE
  const isTaken = itemsOf(items, 'cnet').some(other => other.id !== item.id && holds(other, kind))
  if (isTaken && !isOldKind(kind) && !isFaceOfGroup) return 'taken'
  return item.cnets.length >= MAX_CONTROLS ? 'full' : undefined
}

/** Offered kinds come first, in their order; older ones keep their own behind them. */
function insert(cnets: CnetSetting[], added: CnetSetting): CnetSetting[] {
  const place = (kind: string) => (isOldKind(kind) ? KINDS.length : KINDS.indexOf(kind))
  const next = cnets.findIndex(({ cnetId }) => place(cnetId) > place(added.cnetId))
  return cnets.toSpliced(next === -1 ? cnets.length : next, 0, added)
}

/** How much of a kind is taken from the item's picture; with 0 it is left. */
export function setStrength(
  items: FormItem[],
  id: FormItem['id'],
  kind: string,
  strength: number,
): FormItem[] {
  const item = items.find(other => other.id === id)
  if (item?.type !== 'cnet' && item?.type !== 'groupPhoto') return items
  if (strength === 0) {
    return changeItem(items, { id, cnets: item.cnets.filter(({ cnetId }) => cnetId !== kind) })
  }
  const cnets = holds(item, kind)
    ? item.cnets.map(cnet => (cnet.cnetId === kind ? { ...cnet, strength } : cnet))
    : insert(item.cnets, { cnetId: kind, strength, disabled: false })
  return findRefusal(items, item, kind) ? items : changeItem(items, { id, cnets })
}

/** A press takes a kind, or leaves it. */
export function toggleKind(items: FormItem[], item: ControlledItem, kind: string): FormItem[] {
  return setStrength(items, item.id, kind, holds(item, kind) ? 0 : FIRST_STRENGTH)
}

/** Whether there is anything to set. A face that a group photo brought has its one control. */
export const hasSettings = (item: ControlledItem) => !isPositionCnet(item) || item.cnets.length > 1

/** A picture has to be there, or to be left to people, before one can say what to take from it. */
export function canOpenSettings(item: ControlledItem): boolean {
  if (!hasSettings(item)) return false
  return isCnet(item) ? Boolean(item.imgData) || !item.isLock : item.maskBox.length > 0
}
