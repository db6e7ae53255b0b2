import { requireLogin } from '#/account/requireLogin'
import { changeAppLike } from '#/domain/apps/changeAppLike'
import { liveApps } from '#/domain/apps/liveApps'
import { type AppCardData, normalizeAppList } from '#/domain/apps/model/appCards'
import { publicationApi } from '#/foundation/api/publicationApi'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PageCursor, pagedList } from '#/foundation/state/pagedList'
import { isLoaded } from './isLoaded'
import type { LikedApps, PartAccess } from './PersonalState'
import { putBack } from './putBack'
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
  const recommended = pagedList<AppCardData>({
    read: () => read().recommend,
    write: recommend => change({ recommend }),
    request: async () => {
      const reply = await publicationApi.getRecommendLikeAppList()
      return { ...reply, data: reply.data && { list: normalizeAppList(reply.data.resourceList) } }
    },
  })

  async function likeRecommended(app: AppCardData) {
    const isLiked = !liveApps.read(app).isFavored
    const ids = new Set([app.id])
    const before = read().list.items
    const show = (isShown: boolean) => {
      const { list } = read()
      const items = isShown
        ? putBack(list.items, before.some(({ id }) => id === app.id) ? before : [...before, app], ids)
        : list.items.filter(({ id }) => id !== app.id)
      change({ list: { ...list, items } })
    }
    show(isLiked)
    if (!(await changeAppLike(app, { from: 'appList' }))) show(!isLiked)
  }

  return {
    list: emptyList(),
    recommend: emptyList(),
    getLikeApp: isReset => (isReset ? liked.refresh() : liked.loadMore()),
    getRecommendLikeApp: async () => {
      if (!isLoaded(read().recommend)) await recommended.loadMore()
    },
    likeRecommendApp: app => requireLogin('like_click', () => void likeRecommended(app)),
    update: () => updateStart(source, liked.refresh),
  }
}
