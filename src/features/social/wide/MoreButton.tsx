/*
 * Shows the menu of further actions on a post. Whether the viewer wrote it decides which entry is
 * hidden, and each choice hands over to something else: a report form outside the app or a
 * confirming popup.
 */
import { buildReportFormUrl, openExternalLink } from '#/account/contactLinks'
import { useIsMyself, useUserStore } from '#/account/useUserStore'
import type { PostView } from '#/domain/posts/model/postResources'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DropdownMenu } from '#/ui-kit/controls/DropdownMenu'

/** A post of one's own can be deleted, somebody else's reported. */
export function MoreButton({ post }: { post: PostView }) {
  // The two entries test this flag in opposite ways, so exactly one of them is on show.
  const isOwn = useIsMyself(post.user.userId)
  const label = i18n.get('Business_More_Action')
  // The address and the user id are read at the click, so the component needn't subscribe to
  // either.
  const report = () =>
    openExternalLink(buildReportFormUrl('', window.location.href, useUserStore.getState().getUserId()))
  return (
    <DropdownMenu
      position="br"
      aria-label={label}
      entries={[
        {
          key: 'report',
          title: i18n.get('PostDetails_More_Report_Action'),
          isHidden: isOwn,
          onSelect: report,
        },
        {
          key: 'delete',
          title: i18n.get('PostDetails_More_DeletePopup_Delete_Button'),
          isHidden: !isOwn,
          isDanger: true,
          // Nothing is deleted here; the popup receives the post and takes over.
          onSelect: () => openStack(PopupId.PostDeleteConfirm, { post }),
        },
      ]}
    >
      <Button type="function" size="small" icon="base-more" aria-label={label} title={label} />
    </DropdownMenu>
  )
}
