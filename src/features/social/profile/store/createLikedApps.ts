/*
 * Builds the part of the profile store that holds the liked apps. The paged list keeps no copy
 * here: it reads and writes the store through `source`, which `update` shares with it.
 */
import { requestLikedApps } from '#/domain/apps/lists/requestLikedApps'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { emptyList, type PageCursor, pagedList } from '#/foundation/state/pagedList'
import type { LikedApps, PartAccess } from './PersonalState'
import { updateStart } from './updateStart'

export function createLikedApps({ read, change, getStore }: PartAccess<LikedApps>): LikedApps {
  const source = {
    read: () => read().list,
    write: (list: LikedApps['list']) => change({ list }),
    // The owner's id is read at each request, so a changed profile is followed.
    request: (cursor: PageCursor) => requestLikedApps(getStore().initInfo.userIdParam, cursor),
  }
  const liked = pagedList<AppCardData>(source)

  return {
    list: emptyList(),
    getLikeApp: isReset => (isReset ? liked.refresh() : liked.loadMore()),
    update: () => updateStart(source, liked.refresh),
  }
}
