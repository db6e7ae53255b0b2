import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import { optimistic } from '#/foundation/state/optimistic'

type LikedApp = Pick<Publication, 'id' | 'isFavored' | 'resource'>

/** Likes an app, or no longer. `show` puts it on the screen, also back when the server refuses. Answers whether it took. */
export function changeAppLike(
  { id, isFavored, resource }: LikedApp,
  show: (isFavored: boolean) => void,
): Promise<boolean> {
  return optimistic({
    key: `app-like-${id}`,
    from: isFavored,
    to: !isFavored,
    show,
    send: value => publicationApi.postPublicationFavorite(id, value, resource.id, resource.shortId),
  })
}
