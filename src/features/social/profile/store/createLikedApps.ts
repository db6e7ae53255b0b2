import { type AppCardData, normalizeAppList } from '#/domain/apps/model/appCards'
import { publicationApi } from '#/foundation/api/publicationApi'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PageCursor, pagedList } from '#/foundation/state/pagedList'
import type { LikedApps, PartAccess } from './PersonalState'
import { updateStart } from './updateStart'

export function createLikedApps({ read, change, getStore }: PartAccess<LikedApps>): LikedApps {
  const source = {
    read: () => read().list,
    write: (list: LikedApps['list']) => change({ list }),
    request: async ({ lastValue }: PageCursor) => {
      const query = { userId: getStore().initInfo.userIdParam, lastValue: lastValue || undefined }
      const reply = await publicationApi.getFavoriteAppList(query)
      return mapPage(reply, rows => normalizeAppList(rows.map(({ resource }) => resource)))
    },
  }
  const liked = pagedList<AppCardData>(source)

  return {
    list: emptyList(),
    getLikeApp: isReset => (isReset ? liked.refresh() : liked.loadMore()),
    update: () => updateStart(source, liked.refresh),
  }
}
