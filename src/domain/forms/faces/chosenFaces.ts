import { addItem, changeItem, removeItem } from '../model/changeItems'
import { type FormItem, findItem, isPositionCnet } from '../model/FormItem'
import { FACE } from './matchFaceItems'

/** The item for a face of the group photo, if people may replace it. */
export const findFace = (items: FormItem[], position: number) =>
  items.filter(isPositionCnet).find(item => item.position === position)

/** One face has to be left to people. */
export const isLastFace = (items: FormItem[]) => items.filter(isPositionCnet).length <= 1

/** Lets people replace a face of the group photo, or keeps it as it is. Where that can't be, nothing changes. */
export function toggleFace(items: FormItem[], position: number): FormItem[] {
  const group = findItem(items, 'groupPhoto')
  if (!group) return items
  const face = findFace(items, position)
  if (face && isLastFace(items)) return items
  const toggled = face ? removeItem(items, face.id) : addItem(items, { ...FACE, position })
  if (toggled === items) return items
  const mark = 1 << position
  const enableFaceChange = face ? group.enableFaceChange | mark : group.enableFaceChange & ~mark
  return changeItem(toggled, { id: group.id, enableFaceChange })
}

/** Its faces go with it. */
export const removeGroupPhoto = (items: FormItem[]): FormItem[] =>
  items.filter(item => item.type !== 'groupPhoto' && !isPositionCnet(item))
