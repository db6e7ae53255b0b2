/*
 * Asks for a yes and then runs the deletion, with the button showing that it is under way.
 * `deletePost` answers whether the post is really gone, and only a no makes the dialog close
 * itself here.
 */
import { useState } from 'react'
import { deletePost } from '#/domain/posts/deletePost'
import type { PostView } from '#/domain/posts/model/postResources'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'

/**
 * Used by the cancel button and after a failed deletion alike.
 */
const close = () => popStack(PopupId.PostDeleteConfirm)

/** Asks before a post is gone for good. Closes with its page once it really is. */
export function PostDeleteConfirm({ post }: { post: PostView }) {
  const [isDeleting, setIsDeleting] = useState(false)

  async function confirm() {
    // Set before the wait, so that the button shows its loading state for the whole request.
    setIsDeleting(true)
    const isGone = await deletePost(post)
    setIsDeleting(false)
    // On success nothing is popped here, as the dialog goes together with the page of the post. On
    // failure that page stays, so the dialog has to leave by itself.
    if (!isGone) await close()
  }

  return (
    <DialogContent
      title={i18n.get('PostDetails_More_DeletePopup_Title')}
      actions={
        <>
          <Button type="function" size="large" onClick={close}>
            {i18n.get('PostDetails_More_DeletePopup_Cancel_Button')}
          </Button>
          <Button type="danger" size="large" loading={isDeleting} onClick={() => void confirm()}>
            {i18n.get('PostDetails_More_DeletePopup_Delete_Button')}
          </Button>
        </>
      }
    >
      {i18n.get('PostDetails_More_DeletePopup_Description')}
    </DialogContent>
  )
}
