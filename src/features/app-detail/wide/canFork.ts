import { isFaceSwapCategory } from '#/domain/apps/model/appCategory'
import { isNodeApp } from '#/domain/apps/model/appKind'
import { listOf, readObject, readStoredForm } from '#/domain/apps/model/storedParam'
import { hasRemixModel } from '#/domain/apps/remix/canRemix'
import type { Publication } from '#/foundation/api/records/apps'
import type { SavedFlowGraph } from '#/foundation/api/records/workflows'

const STITCHED_FILM = '2060'

/** Whether the editors of wide windows can go on with a copy of an app. Those for members are copied by their authors alone. */
export function canFork(
  { resource, vipTag }: Pick<Publication, 'resource' | 'vipTag'>,
  isOwn: boolean,
): boolean {
  if (isFaceSwapCategory(resource.appCategory) || (vipTag && !isOwn)) return false
  if (isNodeApp(resource)) {
    const { vertexes } = readObject<SavedFlowGraph>(resource.node) ?? {}
    return !listOf(vertexes).some(({ type }) => type === STITCHED_FILM)
  }
  const items = readStoredForm(resource.form)
  const styles = listOf(resource.styleArr)
  const hasStyles = styles.length > 0 && items.some(({ type }) => type === 'style')
  return !items.some(({ type }) => type === 'animate') && (!hasStyles || hasRemixModel(items, styles))
}
