import type { Id } from '#/foundation/api/records/common'

/** Sets or clears one id in a list, newest first; `step` says by how much its total changes. */
export function toggle(ids: Id[], id: Id, isWanted: boolean): { ids: Id[]; step: -1 | 0 | 1 } {
  if (ids.includes(id) === isWanted) return { ids, step: 0 }
  return isWanted ? { ids: [id, ...ids], step: 1 } : { ids: ids.filter(other => other !== id), step: -1 }
}
