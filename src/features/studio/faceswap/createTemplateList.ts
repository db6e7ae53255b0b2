import { getShortUUID } from '#/analytics/visitor/visitorIds'
import { createLabelledList } from '#/domain/apps/lists/createLabelledList'
import { capabilityApi } from '#/foundation/api/capabilityApi'
import { faceSwapTemplateApi } from '#/foundation/api/faceSwapTemplateApi'
import { LabelType } from '#/foundation/api/publicationApi'
import type { Id } from '#/foundation/api/records/common'
import type { FaceSwapTemplate } from '#/foundation/api/records/files'
import { emptyList } from '#/foundation/state/pagedList'

/** Films to put a face in, by label. Those with `firstIds` stand before all others. */
export function createTemplateList(firstIds: Id[] = []) {
  return createLabelledList<FaceSwapTemplate>({
    labelType: LabelType.faceSwap,
    request: async ({ source, labelId, ...query }) => {
      const isStart = !labelId && !query.lastValue
      const [reply, first] = await Promise.all([
        faceSwapTemplateApi.faceSwapList({ ...query, ...(labelId && { labelId }), uniqueId: getShortUUID() }),
        isStart && firstIds.length > 0 ? fetchThese(firstIds) : [],
      ])
      // Repeated ones fall out of the list by themselves.
      return reply.data ? { ...reply, data: { ...reply.data, list: [...first, ...reply.data.list] } } : reply
    },
  })
}

/** Without them, the list is there all the same. */
const fetchThese = (ids: Id[]) =>
  faceSwapTemplateApi.faceSwapListByIds(ids).then(
    ({ data }) => data ?? [],
    () => [],
  )

/** What one of the studio's galleries holds, without labels. */
export function createGalleryList(collectionid: Id, onName: (name: string) => void) {
  return createLabelledList<FaceSwapTemplate>({
    request: async ({ lastValue, pageSize }) => {
      const reply = await capabilityApi.videoGalleryList({ collectionid, data: { lastValue, pageSize } })
      if (reply.data) onName(reply.data.collectionName)
      return reply
    },
  })
}

export type TemplateList = ReturnType<typeof createTemplateList>

/** Films that are there already. */
export function holdTemplates(items: FaceSwapTemplate[]): TemplateList {
  const templates = createLabelledList<FaceSwapTemplate>({
    request: query => faceSwapTemplateApi.faceSwapList(query),
  })
  templates.setState({ lists: { '': { ...emptyList<FaceSwapTemplate>(), items, hasMore: false } } })
  return templates
}
