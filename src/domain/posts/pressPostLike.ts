import { requireLogin } from '#/account/requireLogin'
import { changePostLike, type PostLikeOptions } from './changePostLike'
import type { PostView } from './model/postResources'

/** A tap on a post's heart. Asks for a login first. */
export const pressPostLike = (post: PostView, options?: PostLikeOptions): void =>
  requireLogin('like_click', () => void changePostLike(post, options))
