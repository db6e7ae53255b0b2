import type { AppCardData } from '#/domain/apps/model/appCards'

/** The app as it is with or without the user's like. Its count moves only when that changes. */
export function withLike(app: AppCardData, isFavored: boolean): AppCardData {
  if (app.isFavored === isFavored) return app
  return { ...app, isFavored, favoriteTotal: Math.max(0, app.favoriteTotal + (isFavored ? 1 : -1)) }
}
