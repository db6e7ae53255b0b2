/*
 * Shows what can be done with one comment and carries it out: reply, copy, delete, report, and for
 * some users copying its id. The caller decides what is offered: deleting appears only with an
 * `onDelete`, reporting only with `showReport`. Replying and deleting wait for the sheet to close
 * and go on only if that call closed it, so a second tap does nothing. Copying words and reporting
 * act at once and close the sheet last.
 */
import { buildReportFormUrl, openExternalLink } from '#/account/contactLinks'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { RelatedResourceType } from '#/domain/posts/comments/CommentTarget'
import { contentToText } from '#/domain/posts/comments/commentContent'
import type { Id } from '#/foundation/api/records/common'
import type { Comment } from '#/foundation/api/records/posts'
import { i18n } from '#/foundation/i18n/i18n'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { copyTextFunc } from '#/foundation/util/clipboard'
import { openStack, popStack } from '#/navigation/popupStack'
import { SheetRow } from '#/ui-kit/feedback/SheetRow'
import styles from './CommentActionSheet.module.css'

/**
 * Stands for the pictures in copied words, once however many there are.
 */
const PICTURE_MARK = '[Image]'

export interface CommentActionSheetProps {
  comment: Pick<Comment, 'id' | 'content' | 'images' | 'user'>
  /** What the reader sees of it: the text or its translation. */
  shownContent: string
  /** Of a reply: the comment that its thread belongs to. */
  parentId?: Id
  /**
   * What the comment was written under. Its type chooses the path and the name used in a report.
   */
  relatedResource: { id: Id; type: RelatedResourceType }
  showReport: boolean
  onClickReply: () => void
  /** Given to those who may. */
  onDelete?: () => void
}

/** Answers nothing to a second tap. */
const close = () => popStack(PopupId.CommentActionSheet)

/** What can be done with a comment. */
export function CommentActionSheet({
  comment,
  shownContent,
  parentId,
  relatedResource,
  showReport,
  onClickReply,
  onDelete,
}: CommentActionSheetProps) {
  const isReviewer = useUserStore(state => state.getIsCheckUser())
  // A reply is counted under the comment its thread belongs to: reply 12 in thread 7 sends 7,
  // while a comment without a parent sends its own id.
  const reportAction = (action_type: string) =>
    tracker.action.comment_action({ comment_id: parentId ?? comment.id, action_type })
  const copy = (text: string) => void copyTextFunc(text, i18n.get('CreditsInvite_Copied_Validation'))

  async function reply() {
    if (await close()) onClickReply()
  }

  function copyWords() {
    // Copies what the reader sees, so a translation if one is shown. 'Nice' with two pictures
    // becomes 'Nice[Image]'.
    copy(contentToText(shownContent) + (comment.images.length > 0 ? PICTURE_MARK : ''))
    reportAction('copy')
    void close()
  }

  async function askToDelete() {
    if (!(await close())) return
    // Counts the wish to delete. It is sent before the user confirms, so it does not mean that the
    // comment is gone.
    reportAction('delete')
    openStack(PopupId.DeleteConfirm, {
      title: i18n.get('Delete_Comment_Popup_Title'),
      content: i18n.get('Delete_Comment_Popup_Text'),
      // The confirming popup is told to close first, without waiting for it, and then the caller's
      // own deletion runs.
      onDelete: () => {
        void popStack(PopupId.DeleteConfirm)
        onDelete?.()
      },
    })
  }

  function report() {
    const isPost = relatedResource.type === RelatedResourceType.Post
    // Post 5 gives '/post/5' and any other resource gives '/5', before the path is localized.
    const address = localizePath(`${isPost ? '/post' : ''}/${relatedResource.id}`)
    tracker.action.report_click({ report_object_type: isPost ? 'post' : 'creator' })
    // The form gets the stored content, not `shownContent`, so a report quotes the comment and not
    // its translation.
    openExternalLink(buildReportFormUrl(comment.content, address, comment.user.userId))
    reportAction('report')
    void close()
  }

  return (
    <div className={styles.sheet}>
      <h2 hidden>{i18n.get('Business_More_Action')}</h2>
      {isReviewer && (
        <SheetRow icon="base-copy" title={`复制ID: ${comment.id}`} onClick={() => copy(comment.id)} />
      )}
      <SheetRow icon="base-comment" title={i18n.get('Comment_Reply_Action')} onClick={reply} />
      <SheetRow icon="base-copy" title={i18n.get('Common_Copy_Action')} onClick={copyWords} />
      {(onDelete || showReport) && <div className={styles.gap} />}
      {onDelete && (
        <SheetRow icon="base-delete" title={i18n.get('Common_Delete_Action')} onClick={askToDelete} />
      )}
      {showReport && (
        <SheetRow icon="base-report" title={i18n.get('Common_Report_Action')} onClick={report} />
      )}
    </div>
  )
}
