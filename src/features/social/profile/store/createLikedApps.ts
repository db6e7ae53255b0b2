import { requireLogin } from '#/account/requireLogin'
import { type AppCardData, normalizeAppList } from '#/domain/apps/model/appCards'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Id } from '#/foundation/api/records/common'
import { emptyList, type PageCursor, pagedList } from '#/foundation/state/pagedList'
import { isLoaded } from './isLoaded'
import { toggleAppLike, withAppLike } from './likes'
import { mapPage } from './mapPage'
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

  const show = (pubId: Id, isLiked: boolean) => getStore().changeApps(withAppLike(pubId, isLiked))

  /** A recommendation that is liked also stands among the liked apps, and leaves them again. */
  function likeRecommended(pubId: Id) {
    const app = read().recommend.items.find(({ id }) => id === pubId)
    if (!app) return
    const before = read().list.items
    const order = before.some(({ id }) => id === pubId) ? before : [...before, app]
    void toggleAppLike(app, {
      from: 'appList',
      show: isLiked => {
        const { list } = read()
        const items = isLiked
          ? putBack(list.items, order, new Set([pubId]))
          : list.items.filter(({ id }) => id !== pubId)
        change({ list: { ...list, items } })
        show(pubId, isLiked)
      },
    })
  }

  return {
    list: emptyList(),
    recommend: emptyList(),
    getLikeApp: isReset => (isReset ? liked.refresh() : liked.loadMore()),
    getRecommendLikeApp: async () => {
      if (!isLoaded(read().recommend)) await recommended.loadMore()
    },
    changeLikeApp: pubId => {
      const app = read().list.items.find(({ id }) => id === pubId)
      const from = getStore().initInfo.isVisitor ? 'visitorLikeApp' : 'likeApp'
      if (app) void toggleAppLike(app, { from, show: isLiked => show(pubId, isLiked) })
    },
    likeRecommendApp: pubId => requireLogin('like_click', () => likeRecommended(pubId)),
    update: () => updateStart(source, liked.refresh),
  }
}
