/*
 * Draws the like, comment and create buttons below a post. Liking goes straight to
 * `pressPostLike`, commenting is left to the page through `onComment`, and creating opens the app
 * behind the first picture. The create button appears only if that picture yields an app and
 * carries `appInfo`, so a post without one shows just the first two.
 */
import { CreateButton } from '#/domain/apps/cards/CreateButton'
import { appOfResult } from '#/domain/apps/model/appOfResult'
import { taskImageToPublication } from '#/domain/apps/model/taskImageToPublication'
import { useIsAppLocked } from '#/domain/apps/useIsAppLocked'
import { divertRun } from '#/domain/install/isAppOffered'
import { countForPost } from '#/domain/posts/countForPost'
import type { PostView } from '#/domain/posts/model/postResources'
import { pressPostLike } from '#/domain/posts/pressPostLike'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { LikeHeart } from '#/ui-kit/controls/LikeHeart'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './PostDetailBottomBar.module.css'

/**
 * Shared by heart and comment icon, to keep them the same size.
 */
const ICON_PX = 24

interface PostDetailBottomBarProps {
  post: PostView
  /** Leads to the comments. */
  onComment: () => void
}

/** Stays at the bottom of a post: like it, comment on it, make one's own. */
export function PostDetailBottomBar({ post, onComment }: PostDetailBottomBarProps) {
  // Undefined for a post without pictures; the lines below have to cope with that.
  const picture = post.resources[0]?.resource
  const app = appOfResult(picture)
  // Called even without an app, because hooks must run on every render in the same order.
  const isLocked = useIsAppLocked(app)

  function create() {
    // The order counts: `divertRun` acts only when there is something to create from. If it
    // returns true, the run has been taken elsewhere and the popup must not open as well.
    if (!picture || divertRun()) return
    // The picture is turned into the form the app page takes. The first subject of the post goes
    // along as the topic, and `countForPost` ties the run to this post.
    openStack(PopupId.AppDetail, {
      data: taskImageToPublication(picture),
      topicId: post.subjects?.[0]?.id,
      source: 'postDetail',
      runOptions: countForPost(post),
    })
  }

  return (
    <footer className={styles.bar}>
      <button
        type="button"
        className={styles.action}
        aria-pressed={post.isLiked}
        onClick={() => pressPostLike(post)}
      >
        <LikeHeart isLiked={post.isLiked} size={ICON_PX} />
        <CompactNumber num={post.likeTotal || 0} />
      </button>
      <button
        type="button"
        className={styles.action}
        aria-label={`${i18n.get('Comment_Title')}, ${post.commentTotalNum ?? 0}`}
        onClick={onComment}
      >
        <SvgIcon icon="base-comment" size={ICON_PX} />
        <CompactNumber num={post.commentTotalNum ?? 0} />
      </button>
      {app && picture?.appInfo && (
        <CreateButton
          isLocked={isLocked}
          type="primary"
          size="large"
          className={styles.create}
          onClick={create}
        />
      )}
    </footer>
  )
}
