import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { LikeHeart } from '#/ui-kit/controls/LikeHeart'
import type { PostLikeOptions } from '../changePostLike'
import type { PostView } from '../model/postResources'
import { pressPostLike } from '../pressPostLike'
import styles from './PostHeart.module.css'

interface PostHeartProps extends PostLikeOptions {
  /** As it is now. */
  post: PostView
}

/** The heart on a post's card, with how many have given theirs. */
export function PostHeart({ post, ...options }: PostHeartProps) {
  const { isLiked, likeTotal } = post
  return (
    <button
      type="button"
      className={styles.heart}
      aria-pressed={isLiked}
      onClick={() => pressPostLike(post, options)}
    >
      <LikeHeart isLiked={isLiked} size={14} color="var(--text-2)" />
      <CompactNumber num={likeTotal || 0} />
    </button>
  )
}
