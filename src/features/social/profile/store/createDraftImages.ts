import { type CreationRecord, normalizeCreationRecord } from '#/features/generation/model/creationRecords'
import { workApi } from '#/foundation/api/workApi'
import { optimistic } from '#/foundation/state/optimistic'
import { emptyList, type PageCursor, pagedList } from '#/foundation/state/pagedList'
import { mapPage } from './mapPage'
import type { Draft, DraftImages, PartAccess } from './PersonalState'
import { putBack } from './putBack'
import { updateStart } from './updateStart'

const PAGE_SIZE = 20

/** Only what is still being made has no id. */
const isFinished = (record: CreationRecord): record is Draft => record.id !== undefined

export function createDraftImages({ read, change, getStore }: PartAccess<DraftImages>): DraftImages {
  const source = {
    read: () => read().list,
    write: (list: DraftImages['list']) => change({ list }),
    request: async ({ lastValue }: PageCursor) => {
      const reply = await workApi.getPersonalWorkList({
        userId: getStore().initInfo.userIdParam,
        lastValue: lastValue || undefined,
        pageSize: PAGE_SIZE,
      })
      return mapPage(reply, images => images.map(image => normalizeCreationRecord(image)).filter(isFinished))
    },
  }
  const drafts = pagedList<Draft>(source)

  return {
    list: emptyList(),
    fetchDraftImage: isReset => (isReset ? drafts.refresh() : drafts.loadMore()),
    deleteDraftImage: imageIds => {
      const ids = new Set(imageIds)
      const before = read().list.items
      const show = (isDeleted: boolean) => {
        const { list } = read()
        const items = isDeleted
          ? list.items.filter(({ id }) => !ids.has(id))
          : putBack(list.items, before, ids)
        change({ list: { ...list, items } })
      }
      return optimistic({
        key: `delete-${imageIds.join()}`,
        from: false,
        to: true,
        show,
        send: () => workApi.deleteImages(imageIds),
      })
    },
    update: () => updateStart(source, drafts.refresh),
  }
}
