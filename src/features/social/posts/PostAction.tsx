/*
 * Shows a sheet of actions for one post and carries each of them out. Saving goes through the
 * login check, reporting opens an external form, and deleting hands over to a separate question.
 * Whether the post is the user's own decides between the report row and the delete row, so the two
 * are never shown together.
 */
import { buildReportFormUrl, openExternalLink } from '#/account/contactLinks'
import { requireLogin } from '#/account/requireLogin'
import { useIsMyself, useUserStore } from '#/account/useUserStore'
import { appOfResult } from '#/domain/apps/model/appOfResult'
import type { PostView } from '#/domain/posts/model/postResources'
import { downloadMedia } from '#/domain/share/downloadMedia'
import { useHideSharePanel } from '#/domain/share/useHideSharePanel'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { SheetRow } from '#/ui-kit/feedback/SheetRow'
import styles from './PostAction.module.css'

/**
 * Returns the promise of the pop, so that callers can wait for it before the next step.
 */
const close = () => popStack(PopupId.PostAction)

/** What else can be done with a post. */
export function PostAction({ post }: { post: PostView }) {
  const isOwn = useIsMyself(post.user.userId)
  // Saving concerns the first picture only. A post may have none, in which case this is undefined.
  const picture = post.resources[0]?.resource
  useHideSharePanel()

  function save() {
    // The download sits in the callback so that it runs by way of the login check, under this
    // event name.
    requireLogin('post_download_click', async () => {
      if (picture) {
        const options = { app: appOfResult(picture), location: 'post_detail_longpress' }
        await downloadMedia(picture.url, picture.id ?? '', false, options)
      }
      // Comes after the awaited download, so the sheet stays up while it runs. Without a picture
      // the sheet just closes.
      await close()
    })
  }

  function report() {
    // The id is read from the store at the moment of the tap; the sheet need not redraw when the
    // user changes. The sheet is left open behind the form.
    openExternalLink(buildReportFormUrl('', window.location.href, useUserStore.getState().getUserId()))
  }

  async function askToDelete() {
    // Waits for the sheet to be popped first, so that the question does not get stacked on top of
    // it.
    await close()
    openStack(PopupId.PostDeleteConfirm, { post })
  }

  return (
    <div className={styles.sheet}>
      <SheetHeader title={i18n.get('Business_More_Action')} onClose={close} />
      <SheetRow icon="base-download" title={i18n.get('PostDetails_More_Download_Action')} onClick={save} />
      {!isOwn && (
        <SheetRow icon="base-report" title={i18n.get('PostDetails_More_Report_Action')} onClick={report} />
      )}
      {isOwn && (
        <SheetRow
          icon="base-delete"
          title={i18n.get('PostDetails_More_DeletePopup_Delete_Button')}
          onClick={askToDelete}
        />
      )}
    </div>
  )
}
