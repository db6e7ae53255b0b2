import { useEffect } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import type { UserId } from '#/foundation/api/records/common'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { LoadingIndicator } from '#/ui-kit/feedback/LoadingIndicator'
import { Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import { useLoadMoreSentinel } from '#/ui-kit/hooks/useInView'
import { CommentItem } from './CommentItem'
import styles from './CommentList.module.css'
import { type CommentView, keyOfComment } from './CommentView'
import { describeComment } from './describeComment'
import { openCommentEditor } from './openCommentEditor'
import { useCommentStore } from './useCommentStore'

const SKELETON_ROWS = ['a', 'b', 'c']

/** All comments with their replies. Asks for more when its end comes into view. */
export function CommentList({ authorId }: { authorId?: UserId }) {
  const { items, hasMore, isLoading, isFailed } = useCommentStore(state => state.comments)
  const deletedIds = useCommentStore(state => state.deletedIds)
  const fetchList = useCommentStore(state => state.fetchList)
  const sentinel = useLoadMoreSentinel(fetchList, hasMore && !isLoading && !isFailed)
  const refresh = useCommentStore(state => state.refresh)
  const userId = useUserStore(({ userState }) => userState.userId)
  // The end may be far below: the first ones are there when the reader arrives. Whoever signs in has hearts of their own.
  useEffect(() => void refresh(), [refresh, userId])
  const comments = items.filter(({ id }) => !deletedIds.includes(id))

  if (comments.length === 0 && !hasMore) return <NoComments />
  const isFirst = comments.length === 0 && !isFailed
  return (
    <>
      {isFirst && <CommentsSkeleton />}
      <ul className={styles.list}>
        {comments.map(comment => (
          <li key={keyOfComment(comment)}>
            <CommentItem data={comment} authorId={authorId} />
            <Replies thread={comment} authorId={authorId} deletedIds={deletedIds} />
          </li>
        ))}
      </ul>
      {sentinel}
      {!isFirst && (
        <ListEnd hasMore={hasMore} isLoading={isLoading} isFailed={isFailed} onRetry={fetchList} />
      )}
    </>
  )
}

interface RepliesProps {
  thread: CommentView
  authorId?: UserId
  deletedIds: readonly string[]
}

function Replies({ thread, authorId, deletedIds }: RepliesProps) {
  const fetchReplyList = useCommentStore(state => state.fetchReplyList)
  const { id, subComments, subCommentHasMore, subCommentLoading, isUnfolded, replyCount = 0 } = thread
  const hidden = replyCount - subComments.length
  if (subComments.length === 0) return null
  return (
    <ul className={styles.replies}>
      {subComments
        .filter(reply => !deletedIds.includes(reply.id))
        .map(reply => (
          <li key={keyOfComment(reply)}>
            <CommentItem data={reply} authorId={authorId} parentId={id} />
          </li>
        ))}
      {subCommentHasMore && (
        <li className={styles.more}>
          {subCommentLoading ? (
            <LoadingIndicator text="" size={20} />
          ) : (
            <button type="button" className={styles.unfold} onClick={() => fetchReplyList(id)}>
              {isUnfolded || hidden < 1
                ? i18n.get('Comment_ViewMore_Text')
                : i18n.get('Comment_ViewMore_With_Var_Text', { number: formatCompactNumber(hidden, 1) })}
            </button>
          )}
        </li>
      )}
    </ul>
  )
}

function NoComments() {
  const store = useCommentStore()

  function write() {
    const { createComment, ...target } = store.getState()
    openCommentEditor({
      cacheId: target.relatedResourceId,
      onSend: createComment,
      track: describeComment(target, { origin: 'empty' }),
      relatedAppPubId: target.relatedAppPubId,
    })
  }

  return (
    <div className={styles.empty}>
      <img src={brandResources.image.Pemby_Comment_Empty} alt="" className={styles.pemby} />
      <div>
        <p className={styles.words}>{i18n.get('Comment_Empty_Text')}</p>
        <Button type="secondary" size="small" onClick={write}>
          {i18n.get('Comment_Empty_Btn_Text')}
        </Button>
      </div>
    </div>
  )
}

const CommentsSkeleton = () => (
  <SkeletonBox className={styles.skeleton}>
    {SKELETON_ROWS.map(row => (
      <div key={row} className={styles.skeletonRow}>
        <Skeleton shape="avatar" width={36} height={36} />
        <div className={styles.skeletonWords}>
          <Skeleton width="32%" height={8} />
          <Skeleton width="84%" height={10} />
        </div>
      </div>
    ))}
  </SkeletonBox>
)
