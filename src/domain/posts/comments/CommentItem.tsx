/*
 * Draws a comment or a reply with all that can be done with it: answer, like, translate, open its
 * picture or its author, and reach further actions. The row shows the live version of the comment,
 * while its handlers read the store at the moment they run. Long press, context menu key and the
 * button for more all end in the same action sheet. Whether a parent is given tells a reply from a
 * comment of the first level, and this goes along into answering and deleting.
 */
import { type MouseEvent, useEffect, useRef } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import { openAuthorProfile } from '#/domain/people/openAuthorProfile'
import type { Id, UserId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { withStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { platform } from '#/foundation/platform/platform'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { PopupId } from '#/foundation/popupIds'
import { DateTime } from '#/foundation/util/DateTime'
import { openStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { LikeHeart } from '#/ui-kit/controls/LikeHeart'
import { Tag } from '#/ui-kit/feedback/Tag'
import { useLongPress } from '#/ui-kit/hooks/useLongPress'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { openImagePreview } from '#/ui-kit/media/useImagePreviewStore'
import styles from './CommentItem.module.css'
import type { CommentView } from './CommentView'
import { describeComment } from './describeComment'
import { useComment } from './liveComments'
import { openCommentEditor } from './openCommentEditor'
import { renderCommentContent } from './renderCommentContent'
import { useCommentStore } from './useCommentStore'
import { useCommentTranslation } from './useCommentTranslation'

const AVATAR_PX = 36
const REPLY_AVATAR_PX = 28
const HEART_PX = 20
const PICTURE_WIDTH = 500

interface CommentItemProps {
  data: CommentView
  /** Who made the post or the app. */
  authorId?: UserId
  /** Of a reply: the comment that its thread belongs to. */
  parentId?: Id
}

/** One comment or reply. A long press offers what else can be done with it. */
export function CommentItem({ data, authorId, parentId }: CommentItemProps) {
  // The store itself, for the handlers. Subscribing to likeComment alone keeps the row from
  // rendering again whenever something else in the store changes.
  const store = useCommentStore()
  const likeComment = useCommentStore(state => state.likeComment)
  const comment = useComment(data)
  const { id, user, images, imageId = '', replyComment, isLiked, likeTotal, isPending, newKey } = comment
  const rowRef = useRef<HTMLElement>(null)
  const translation = useCommentTranslation(comment)
  // Off while the comment is still being sent. openActions stands further down, but a function
  // declaration can be used before its line.
  const longPress = useLongPress(!isPending, openActions)
  const openProfile = () => openAuthorProfile(user, 'app')

  // Who has just written it wants to see it.
  useEffect(() => {
    // With 'nearest' the list doesn't move if the row is in full view already.
    if (isPending) rowRef.current?.scrollIntoView({ block: 'nearest', behavior: smoothScroll() })
  }, [isPending])

  // Two ids say where an answer goes: replyId is the comment answered, parentId the thread.
  // Answering comment 7 of the first level sends replyId 7 and no parent; answering reply 9 in its
  // thread sends replyId 9 and parentId 7.
  function reply() {
    const { createComment, ...target } = store.getState()
    // The comment's own id as the key keeps drafts for different comments apart.
    openCommentEditor({
      cacheId: id,
      replyTo: user.userName,
      onSend: draft => createComment(draft, { replyId: id, parentId }),
      track: describeComment(target, { origin: 'reply', comment_id: id }),
      relatedAppPubId: target.relatedAppPubId,
    })
  }

  function openActions() {
    // Store and user are read inside the callback, so a login that comes in between is taken into
    // account when ownership is decided.
    requireLogin('none', () => {
      const { relatedResourceId, relatedResourceType, deleteComment } = store.getState()
      const { getIsMyself } = useUserStore.getState()
      const isOwn = getIsMyself(user.userId)
      // Reporting is for comments of others; deleting is for one's own and for whoever made the
      // post or app. So that author gets both under a stranger's comment, a mere reader just the
      // report, and the writer just the deletion.
      openStack(PopupId.CommentActionSheet, {
        comment,
        parentId,
        shownContent: translation.content,
        relatedResource: { id: relatedResourceId, type: relatedResourceType },
        showReport: !isOwn,
        onClickReply: reply,
        onDelete: isOwn || getIsMyself(authorId) ? () => deleteComment(id, parentId) : undefined,
      })
    })
  }

  // Three outcomes: a right click with the mouse keeps the browser's menu; a touch has that menu
  // suppressed and leaves the sheet to the long press; the key suppresses it and opens the sheet.
  function answerContextMenu(event: MouseEvent) {
    // Where the browser sends a plain mouse event, pointerType is undefined and the event is
    // treated like the key.
    const { pointerType, button } = event.nativeEvent as PointerEvent
    // The key for it takes the place of a long press. Some browsers call it a mouse without a button.
    const isKey = !pointerType || (pointerType === 'mouse' && button < 0)
    if (pointerType === 'mouse' && !isKey) return
    event.preventDefault()
    if (isKey) openActions()
  }

  // While pending, the row is inert, so none of its buttons can be reached. The name of the person
  // answered appears if the answer is not to the thread's first comment: in thread 7 an answer to
  // 9 shows it, an answer to 7 doesn't.
  return (
    <article
      {...longPress}
      ref={rowRef}
      className={classNames(styles.row, newKey && styles.new)}
      inert={isPending}
      onContextMenu={answerContextMenu}
    >
      <UserAvatar
        size={parentId ? REPLY_AVATAR_PX : AVATAR_PX}
        imageSrc={user.userImage}
        name={user.userName}
        userId={user.userId}
        onClick={openProfile}
      />
      <div className={styles.words}>
        <p className={styles.names}>
          <button type="button" dir="auto" className={styles.name} onClick={openProfile}>
            {user.userName}
          </button>
          {user.userId === authorId && <Tag className={styles.tag}>{i18n.get('Comment_Author_Tag')}</Tag>}
          {replyComment?.user && replyComment.id !== parentId && (
            <>
              <SvgIcon icon="base-arrowRight" size={12} />
              <bdi className={styles.answered}>{replyComment.user.userName}</bdi>
            </>
          )}
        </p>
        {translation.content && <p className={styles.text}>{renderCommentContent(translation.content)}</p>}
        {images[0] && <Picture path={images[0]} imageId={imageId} />}
        <div className={styles.actions}>
          <span>{DateTime.from(comment.createDate).show()}</span>
          <button type="button" onClick={reply}>
            {i18n.get('Comment_Reply_Action')}
          </button>
          {translation.label && (
            <button type="button" className={styles.translate} onClick={translation.toggle}>
              {translation.label}
            </button>
          )}
          {/* In place of the long press; to be seen once it has the focus. */}
          <button type="button" className={styles.more} onClick={openActions}>
            {i18n.get('Business_More_Action')}
          </button>
        </div>
      </div>
      <button
        type="button"
        className={styles.like}
        aria-pressed={isLiked}
        onClick={() => requireLogin('like_click', () => likeComment(comment))}
      >
        <LikeHeart isLiked={isLiked} size={HEART_PX} color="var(--text-2)" />
        <CompactNumber num={likeTotal} />
      </button>
    </article>
  )
}

/**
 * Shows the picture scaled down by the image server; a press opens it in one of two ways.
 */
function Picture({ path, imageId }: { path: string; imageId: Id }) {
  const src = withStaticBase(path)
  const store = useCommentStore()

  function open({ currentTarget }: MouseEvent) {
    // The page for pictures finds its picture by id and is used in wide layouts. Without an id, or
    // in a narrow layout, the preview opens from the address alone.
    if (!platform.isWideLayout || !imageId) {
      openImagePreview({ src, imageId })
      return
    }
    const rect = currentTarget.getBoundingClientRect()
    // Gathers pictures from the comments loaded so far, a comment's own before those of its
    // replies. The Set drops repeats and keeps the first place of each: a, b, a becomes a, b.
    const neighbours = [...new Set(listPictures(store.getState().comments.items))]
    openStack(PopupId.PicturePage, { imageId, neighbours, wrapperAnim: { rect } })
  }

  return (
    <button
      type="button"
      className={styles.picture}
      aria-label={i18n.get('Comment_TextImage_Image_Placeholder')}
      onClick={open}
    >
      <img src={cdnImageUrl(src, { resize: PICTURE_WIDTH })} alt="" loading="lazy" />
    </button>
  )
}

/** Generated pictures that people have put into their comments. */
const listPictures = (comments: CommentView[]): Id[] =>
  comments.flatMap(({ imageId, subComments }) => [
    ...(imageId ? [imageId] : []),
    ...listPictures(subComments),
  ])
