import { addItem, changeItem, type NewItem } from '../model/changeItems'
import { type FormItem, isPositionCnet } from '../model/FormItem'
import { CnetKindV2 } from '../model/imageInputCatalog'

/** What a new face takes from its picture: the face, and most of it. */
export const FACE: NewItem = {
  type: 'cnet',
  isLock: false,
  version: 2,
  cnets: [{ cnetId: CnetKindV2.FACE, strength: 7, disabled: false }],
}

/**
 * Gives a form one item for each face of its new group photo. Present ones stay as long as there are faces for them; those
 * with the creator's own picture go first, as it was chosen for somebody else.
 */
export function matchFaceItems(items: FormItem[], faceCount: number): FormItem[] {
  const present = items.filter(isPositionCnet)
  const surplus = Math.max(0, present.length - faceCount)
  const fromEnd = present.toReversed()
  const leaving = [...fromEnd.filter(({ isLock }) => isLock), ...fromEnd.filter(({ isLock }) => !isLock)]
  const gone = new Set<FormItem>(leaving.slice(0, surplus))
  const matched = present
    .filter(item => !gone.has(item))
    .reduce(
      (list, { id }, position) => changeItem(list, { id, position }),
      items.filter(item => !gone.has(item)),
    )
  const missing = Array.from({ length: faceCount - present.length }, (_, index) => present.length + index)
  return missing.reduce((list, position) => addItem(list, { ...FACE, position }), matched)
}
