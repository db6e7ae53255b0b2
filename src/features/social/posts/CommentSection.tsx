import type { TouchEvent } from 'react'
import { CommentInputBar } from '#/domain/posts/comments/CommentInputBar'
import { CommentList } from '#/domain/posts/comments/CommentList'
import { type CommentTarget, RelatedResourceType } from '#/domain/posts/comments/CommentTarget'
import { type CommentInit, CommentStoreProvider } from '#/domain/posts/comments/useCommentStore'
import type { UserId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import styles from './CommentSection.module.css'

interface CommentSectionProps
  extends Omit<CommentTarget, 'relatedResourceType'>,
    Pick<CommentInit, 'topIds'> {
  type: RelatedResourceType
  /** Who made the post or the app. */
  authorId?: UserId
  /** As it is now: `usePost(post).commentTotalNum`. */
  commentsTotal?: number
}

/** The page around may answer double taps. A button that is pressed twice is meant itself. */
function keepButtonTaps(event: TouchEvent): void {
  if ((event.target as Element).closest('button')) event.stopPropagation()
}

/** The comments of a post or an app, with the bar to write one. */
export function CommentSection({ type, authorId, commentsTotal = 0, ...target }: CommentSectionProps) {
  const isPost = type === RelatedResourceType.Post
  return (
    <CommentStoreProvider key={target.relatedResourceId} init={{ ...target, relatedResourceType: type }}>
      <section onTouchStart={keepButtonTaps}>
        {/* The new number tells that a comment has been sent. */}
        <h2 className={styles.title} aria-live="polite" aria-atomic>
          {i18n.get('Comment_Title')} · <CompactNumber num={commentsTotal} />
        </h2>
        <div className={styles.bar}>
          <CommentInputBar hasAvatar origin={isPost ? 'post_direct_up' : 'app_direct_up'} />
        </div>
        <CommentList authorId={authorId} />
      </section>
    </CommentStoreProvider>
  )
}
