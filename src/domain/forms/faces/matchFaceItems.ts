import type { BatchOperation, NewItem } from '#/domain/build/changeForm'
import { type FormItem, isPositionCnet } from '../model/FormItem'
import { CnetKindV2 } from '../model/imageInputCatalog'

/** What a new face takes from its picture: the face, and most of it. */
const FACE_SETTING = { cnetId: CnetKindV2.FACE, strength: 7, disabled: false }

const createFace = (position: number): BatchOperation => {
  const payload: NewItem = { type: 'cnet', isLock: false, position, version: 2, cnets: [FACE_SETTING] }
  return { type: 'create', payload }
}

/**
 * The changes that give a form one item for each face of its new group photo. Present ones stay as long as there are faces
 * for them; those with the creator's own picture go first, as it was chosen for somebody else.
 */
export function matchFaceItems(items: FormItem[], faceCount: number): BatchOperation[] {
  const present = items.filter(isPositionCnet)
  const surplus = Math.max(0, present.length - faceCount)
  const fromEnd = present.toReversed()
  const leaving = [...fromEnd.filter(({ isLock }) => isLock), ...fromEnd.filter(({ isLock }) => !isLock)]
  const gone = new Set(leaving.slice(0, surplus))
  const kept = present.filter(item => !gone.has(item))
  return [
    ...[...gone].map(({ id }): BatchOperation => ({ type: 'delete', payload: { id } })),
    ...kept.map(({ id }, position): BatchOperation => ({ type: 'update', payload: { id, position } })),
    ...Array.from({ length: faceCount - kept.length }, (_, index) => createFace(kept.length + index)),
  ]
}
