import { deleteResults } from '#/domain/runs/actions/deleteResults'
import { type Result, readResult } from '#/domain/runs/model/readResult'
import type { Id } from '#/foundation/api/records/common'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { resultApi } from '#/foundation/api/resultApi'
import { mapPage } from '#/foundation/state/mapPage'
import { optimistic } from '#/foundation/state/optimistic'
import { emptyList, type PageCursor, pagedList } from '#/foundation/state/pagedList'
import type { DraftImages, PartAccess } from './PersonalState'
import { putBack } from './putBack'
import { updateStart } from './updateStart'

const PAGE_SIZE = 20
const NEWEST_FIRST = 1

export function createDraftImages({ read, change, getStore }: PartAccess<DraftImages>): DraftImages {
  /** A list that was asked for before does not know yet that they are gone. */
  const deletedIds = new Set<Id>()
  /** Only what is still being made has no id. */
  const isThere = ({ id }: ResultImage) => id !== undefined && !deletedIds.has(id)

  const source = {
    read: () => read().list,
    write: (list: DraftImages['list']) => change({ list }),
    request: async ({ lastValue }: PageCursor) => {
      const reply = await resultApi.listDrafts({
        userId: getStore().initInfo.userIdParam,
        lastValue: lastValue || undefined,
        sortType: NEWEST_FIRST,
        pageSize: PAGE_SIZE,
      })
      return mapPage(reply, images => images.filter(isThere).map(image => readResult(image)))
    },
  }
  const drafts = pagedList<Result>(source)

  return {
    list: emptyList(),
    fetchDraftImage: isReset => (isReset ? drafts.refresh() : drafts.loadMore()),
    deleteDraftImage: async imageIds => {
      const ids = new Set(imageIds)
      const before = read().list.items
      const show = (isDeleted: boolean) => {
        for (const id of ids) isDeleted ? deletedIds.add(id) : deletedIds.delete(id)
        const { list } = read()
        const items = isDeleted
          ? list.items.filter(({ id }) => !ids.has(id))
          : putBack(list.items, before, ids)
        change({ list: { ...list, items } })
      }
      const isDeleted = await optimistic({
        key: `delete-${imageIds.join()}`,
        from: false,
        to: true,
        show,
        send: () => deleteResults(imageIds),
      })
      // Some may have been gone before: the server refuses to delete them once more.
      if (!isDeleted) void updateStart(source, drafts.refresh)
      const { items, hasMore } = read().list
      // All that was loaded is gone, and no scrolling asks for the rest.
      if (isDeleted && items.length === 0 && hasMore) void drafts.refresh()
      return isDeleted
    },
    update: () => updateStart(source, drafts.refresh),
  }
}
