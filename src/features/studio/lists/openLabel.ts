import type { LabelledList } from '#/domain/apps/lists/createLabelledList'
import type { Id } from '#/foundation/api/records/common'
import { syncFilterQuery } from '#/foundation/util/urlQuery'

/** Opens the tab of a label. The address says which one it is. */
export function openLabel({ open }: Pick<LabelledList<unknown>, 'open'>, labelId: Id, path: string): void {
  open(labelId)
  syncFilterQuery({ labelId }, path)
}
