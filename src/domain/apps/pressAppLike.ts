import { requireLogin } from '#/account/requireLogin'
import type { Publication } from '#/foundation/api/records/apps'
import { type AppLikeOptions, changeAppLike } from './changeAppLike'

/** A tap on an app's heart. Asks for a login first. */
export const pressAppLike = (app: Publication, options?: AppLikeOptions): void =>
  requireLogin('like_click', () => void changeAppLike(app, options))
