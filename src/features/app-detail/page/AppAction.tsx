/*
 * Lists further actions on an app and decides for each viewer which rows appear. Another person's
 * app can be reported as long as existsFeedback is not set; one's own offers permissions and
 * deletion. Each row also depends on isScreenBuilt for its popup. Nothing is deleted here: the
 * sheet gives way to the confirm popup, which does that.
 */
import { useIsMyself } from '#/account/useUserStore'
import { tagContext } from '#/analytics/context/loggingContext'
import { tracker } from '#/analytics/tracker'
import { chooseAudience } from '#/domain/apps/chooseAudience'
import { useApp } from '#/domain/apps/liveApps'
import { ReportResourceType } from '#/domain/posts/model/reportReasons'
import { useHideSharePanel } from '#/domain/share/useHideSharePanel'
import type { Publication } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { SheetRow } from '#/ui-kit/feedback/SheetRow'
import styles from './AppAction.module.css'

const close = () => popStack(PopupId.AppAction)

/** What else one can do with an app. */
export function AppAction({ appDetail }: { appDetail: Publication }) {
  const app = useApp(appDetail)
  const { resource, user, existsFeedback } = app
  // This flag keeps the two groups apart: the report row needs it false, the other two need it
  // true.
  const isOwn = useIsMyself(user?.userId)
  useHideSharePanel()

  // Opens the report popup without closing this sheet first, unlike askToDelete. The label id is
  // read at the moment of the click.
  function report() {
    openStack(PopupId.ReportContentPopup, {
      type: ReportResourceType.App,
      resourceId: resource.id,
      pubId: appDetail.id,
      authorId: user?.userId,
      isNSFW: true,
      colorMode: 'light',
      trackProps: { tag_id: tagContext().labelId },
    })
  }

  async function askToDelete() {
    // Records the click on the row, before anything is confirmed. The confirm popup later sends
    // its own cancel or confirm event with the same three fields.
    tracker.action.filter_delete_click({
      short_id: resource.shortId,
      app_id: resource.id,
      source: 'mobile',
    })
    // Awaited so that the confirm popup is requested only after the pop of this sheet has settled.
    await close()
    openStack(PopupId.AppDeleteConfirmPopup, { appData: appDetail })
  }

  return (
    <div className={styles.sheet}>
      <SheetHeader title={i18n.get('Business_More_Action')} onClose={close} />
      {!isOwn && !existsFeedback && isScreenBuilt(PopupId.ReportContentPopup) && (
        <SheetRow icon="base-report" title={i18n.get('PostDetails_More_Report_Action')} onClick={report} />
      )}
      {isOwn && isScreenBuilt(PopupId.RemixFilterPermissionPopup) && (
        <SheetRow
          icon="base-eye"
          title={i18n.get('AppDetail_Permissions')}
          onClick={() => chooseAudience(app, close)}
        />
      )}
      {isOwn && isScreenBuilt(PopupId.AppDeleteConfirmPopup) && (
        <SheetRow
          icon="base-delete"
          title={i18n.get('PostDetails_More_DeletePopup_Delete_Button')}
          onClick={askToDelete}
        />
      )}
    </div>
  )
}
