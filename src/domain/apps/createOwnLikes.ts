import type { AppCardData } from '#/domain/apps/model/appCards'
import type { Id } from '#/foundation/api/records/common'
import { withLike } from './withLike'

/** Remembers what the user likes while lists are on their way: those may not know of it yet. */
export function createOwnLikes() {
  const likes = new Map<Id, { isFavored: boolean; settledAt: number }>()
  return {
    set(pubId: Id, isFavored: boolean): void {
      likes.set(pubId, { isFavored, settledAt: Number.POSITIVE_INFINITY })
    },
    /** The server has answered; lists that are asked for from now on are right. */
    settle(pubId: Id): void {
      const like = likes.get(pubId)
      if (like) likes.set(pubId, { ...like, settledAt: performance.now() })
    },
    correct: (apps: AppCardData[], askedAt: number): AppCardData[] =>
      apps.map(app => {
        const like = likes.get(app.id)
        return like && like.settledAt > askedAt ? withLike(app, like.isFavored) : app
      }),
  }
}
