/*
 * Draws one row of the message list: the sender's face, what happened, the comment it concerns and
 * a small picture. The face and the rest of the row are separate buttons or areas, so the profile
 * and the subject of the message open independently. Whether a row looks unread depends on the
 * message itself and on the ids the message store has noted as opened. What has been deleted is
 * replaced by a notice, and the picture is left out where its subject is gone.
 */
import type { MouseEvent } from 'react'
import { useCanSeeProfiles } from '#/domain/people/canSeeProfiles'
import { openAuthorProfile } from '#/domain/people/openAuthorProfile'
import { renderCommentContent } from '#/domain/posts/comments/renderCommentContent'
import type { Message, Note } from '#/foundation/api/records/posts'
import { i18n } from '#/foundation/i18n/i18n'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { DateTime } from '#/foundation/util/DateTime'
import { classNames } from '#/ui-kit/classNames'
import { RedDot } from '#/ui-kit/feedback/RedDot'
import { Tag } from '#/ui-kit/feedback/Tag'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PictureTile } from '#/ui-kit/media/PictureTile'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { MessageType, whatHappened, whatIsGone, whereItHappened } from './describeMessage'
import styles from './MessageItem.module.css'
import { openMessage } from './openMessage'
import { useMessageStore } from './useMessageStore'

const PICTURE_PX = 56
const PICTURE_WIDTH = '200'

/** One message. It leads to what it speaks of, its face to the person. */
export function MessageItem({ message }: { message: Message }) {
  const { id, type, from, createDate, readState } = message
  // Both must hold: the server sent it as unread, and it was not opened during this visit. Opening
  // leaves readState as it was, so the shared set of ids is what quiets the row in every tab.
  // Merely having been on the screen does not add an id, so the row keeps its mark.
  const isUnread = useMessageStore(({ openedIds }) => readState === 0 && !openedIds.has(id))
  const markOpened = useMessageStore(state => state.markOpened)
  const canSeePeople = useCanSeeProfiles()

  // For a click, detail is the number of clicks in a row: 1 for the first, 2 for the second of a
  // double tap. A key press gives 0 and passes as well.
  function open(event: MouseEvent) {
    // A double tap would open it twice.
    if (event.detail > 1) return
    // Noted before leaving, so the row is already quiet and the server is being told when the
    // subject opens.
    markOpened(message)
    openMessage(message)
  }

  return (
    <article className={classNames(styles.row, isUnread && styles.unread)}>
      <div className={styles.face}>
        <UserAvatar
          imageSrc={from.userImage}
          name={from.userName}
          userId={from.userId}
          onClick={canSeePeople ? () => openAuthorProfile(from, 'app') : undefined}
        />
        <RedDot className={styles.dot} />
      </div>
      <button type="button" className={styles.message} onClick={open}>
        <span className={styles.words}>
          <span className={styles.names}>
            <bdi className={styles.name}>{from.userName}</bdi>
            {isAuthor(message) && <Tag className={styles.tag}>{i18n.get('Comment_Author_Tag')}</Tag>}
            <span className={styles.time}>{DateTime.from(createDate).show()}</span>
          </span>
          <span className={styles.event}>{i18n.get(whatHappened(message))}</span>
          <Content message={message} />
        </span>
        {type !== MessageType.Follow && <Picture message={message} />}
      </button>
    </article>
  )
}

/** The message comes from whoever made the post or the app. */
const isAuthor = ({ from, post, publication }: Message) =>
  from.userId === post?.userId || from.userId === publication?.userId

/**
 * A notice about something deleted takes precedence over the comment. A message with neither text
 * nor pictures in its comment draws nothing here, and an answered comment is quoted only if its
 * author is known too.
 */
function Content({ message }: { message: Message }) {
  const { comment, replyComment, replyCommentUser } = message
  const gone = whatIsGone(message)
  if (gone) {
    return (
      <span className={styles.gone}>
        <SvgIcon icon="base-imageFailed" size={16} />
        {i18n.get(gone)}
      </span>
    )
  }
  const content = contentOf(comment)
  if (!content) return null
  return (
    <>
      <span dir="auto" className={styles.comment}>
        {renderCommentContent(content)}
      </span>
      {replyComment && replyCommentUser && (
        <span className={styles.quote}>
          <span>
            <bdi>{replyCommentUser.userName}</bdi>:
          </span>
          <bdi>{renderCommentContent(contentOf(replyComment))}</bdi>
        </span>
      )}
    </>
  )
}

/** Pictures of a comment are only named. */
function contentOf(note: Note | null): string {
  const { content = '', images } = note ?? {}
  if (!images?.length) return content
  // One mark stands for however many pictures there are: "Nice" with two pictures becomes "Nice"
  // and a single bracketed word, and pictures alone give just that word. A missing note has
  // already returned an empty string above.
  const picture = `[${i18n.get('Comment_TextImage_Image_Placeholder')}]`
  return content ? `${content} ${picture}` : picture
}

function Picture({ message }: { message: Message }) {
  const { post, publication } = whereItHappened(message)
  const gone = whatIsGone(message)
  // A deleted comment leaves its post or app in place, so the picture stays. Any other notice
  // means that the picture goes as well.
  const isGone = gone !== undefined && gone !== 'Message_Comment_Delete_Text'
  // The first picture of the post comes first, then the image of the app. With neither, the tile
  // shows an icon.
  const path = isGone ? undefined : (post?.images?.[0] ?? publication?.image)
  return (
    <PictureTile
      size={PICTURE_PX}
      className={styles.picture}
      src={path ? cdnImageUrl(joinStaticBase(path), { resize: PICTURE_WIDTH }) : undefined}
    >
      {!path && <SvgIcon icon="base-image" size={24} />}
    </PictureTile>
  )
}
