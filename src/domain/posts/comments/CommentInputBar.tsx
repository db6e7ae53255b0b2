/*
 * Draws buttons that lead to the comment editor, directly or by way of a popup in which a picture
 * is chosen. Both ways meet in one function, which reads the comment store at the moment of the
 * press and hands its target and its send action to the editor. A comment written here answers no
 * other comment. The button for pictures exists just where the store names a related app.
 */
import { requireLogin } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import type { PublicationId } from '#/foundation/api/records/common'
import type { HistoryImage } from '#/foundation/api/records/tasks'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './CommentInputBar.module.css'
import { type CommentTrack, describeComment } from './describeComment'
import { openCommentEditor } from './openCommentEditor'
import { useCommentStore } from './useCommentStore'

const AVATAR_PX = 36
const ICON_PX = 20

interface CommentInputBarProps {
  hasAvatar?: boolean
  origin: CommentTrack['origin']
  userScene?: string
}

/** Looks like a field and opens the editor. Beside it, the user's own pictures. */
export function CommentInputBar({ hasAvatar = false, origin, userScene }: CommentInputBarProps) {
  // Without a selector the hook gives the store itself, for reading later; the line below
  // subscribes to a single field.
  const store = useCommentStore()
  const relatedAppPubId = useCommentStore(state => state.relatedAppPubId)
  const user = useUserStore(state => state.userState)

  // The button calls this through an arrow function, so that its click event isn't taken for the
  // picture.
  function write(defaultPost?: HistoryImage) {
    // Splits the action from the rest of the state, which describes what is being commented on.
    const { createComment, ...target } = store.getState()
    // The draft is kept under the id of the thing commented on, whereas a reply uses the id of the
    // comment it answers.
    openCommentEditor({
      cacheId: target.relatedResourceId,
      onSend: createComment,
      track: describeComment(target, { origin, user_scene: userScene }),
      relatedAppPubId,
      defaultPost,
    })
  }

  function choosePicture(appId: PublicationId) {
    requireLogin('none', () =>
      openStack(PopupId.CommentImageSelector, {
        appId,
        // Waits until the popup has been closed before the editor opens on the stack. If closing
        // is not confirmed, the chosen picture is dropped and no editor opens.
        onSelector: async image => {
          if (await popStack(PopupId.CommentImageSelector)) write(image)
        },
      }),
    )
  }

  return (
    <div className={styles.bar}>
      {hasAvatar && (
        <UserAvatar size={AVATAR_PX} imageSrc={user.userImage} name={user.userName} userId={user.userId} />
      )}
      <div className={styles.field}>
        <button type="button" className={styles.write} onClick={() => write()}>
          {i18n.get('Comment_Placeholder')}
        </button>
        {relatedAppPubId && (
          <button
            type="button"
            className={styles.picture}
            aria-label={i18n.get('HistoryImagePopup_Title')}
            onClick={() => choosePicture(relatedAppPubId)}
          >
            <SvgIcon icon="base-time" size={ICON_PX} />
          </button>
        )}
      </div>
    </div>
  )
}
