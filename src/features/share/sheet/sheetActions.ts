/*
 * Builds the extra rows of the share sheet: one list to download, copy a link or make a poster,
 * another to report or delete. Each entry pairs a type, an icon and a label with a `run` that gets
 * the ShareEntryData of what is shared. Labels are functions, so the text is looked up when asked
 * for and not when the module loads. Each `run` also closes the sheet through `closeSheet`, and
 * the place of that step differs: reporting and deleting close it before they go on, the others
 * start their work first.
 */
import { buildReportFormUrl, openExternalLink } from '#/account/contactLinks'
import { useUserStore } from '#/account/useUserStore'
import { tagContext } from '#/analytics/context/loggingContext'
import { tracker } from '#/analytics/tracker'
import { appOfResult } from '#/domain/apps/model/appOfResult'
import { ReportResourceType } from '#/domain/posts/model/reportReasons'
import { askToDeleteResult } from '#/domain/runs/actions/askToDeleteResult'
import { downloadResult } from '#/domain/share/downloadResult'
import { markSharing } from '#/domain/share/hostShare'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { copyTextFunc } from '#/foundation/util/clipboard'
import { openStack, popStack } from '#/navigation/popupStack'
import { retargetShareUrl } from './retargetShareUrl'
import { ManageAction, ShareAction, type ShareEntry, type ShareEntryData } from './ShareEntry'

const closeSheet = () => popStack(PopupId.Share2AppPopup)

/** What else can be done with what is shared. */
export const sheetActions: ShareEntry[] = [
  {
    type: ShareAction.Download,
    getLabel: () => i18n.get('PostDetails_More_Download_Action'),
    icon: 'base-download',
    run: download,
  },
  {
    type: ShareAction.CopyLink,
    getLabel: () => i18n.get('Business_Share_Copy'),
    icon: 'base-link',
    // The address is made for this action first, since the copy needs it. The sheet closes only
    // after the copy has settled, so a copy that rejects leaves it open.
    async run(data) {
      const shareUrl = await retargetShareUrl(data, ShareAction.CopyLink)
      markSharing()
      await copyTextFunc(shareUrl, i18n.get('Business_Share_Copy_Toast'))
      await closeSheet()
    },
  },
  {
    type: ShareAction.GenPoser,
    getLabel: () => i18n.get('Business_Share_Gen_Poster'),
    icon: 'base-image',
    async run(data) {
      // The poster popup gets the data without `inPoster` and `cardRef`. The rest pattern makes a
      // new object, so setting `shareUrl` on it leaves the caller's data as it was.
      const { inPoster, cardRef, ...detail } = data
      detail.shareUrl = await retargetShareUrl(data, ShareAction.GenPoser)
      openStack(PopupId.GenPosterPopup, detail)
      await closeSheet()
    },
  },
]

export const sheetManageActions: ShareEntry[] = [
  {
    type: ManageAction.Report,
    getLabel: () => i18n.get('PostDetails_More_Report_Action'),
    icon: 'base-report',
    run: report,
  },
  {
    type: ManageAction.Delete,
    getLabel: () => i18n.get('Common_Delete_Action'),
    icon: 'base-delete',
    run: askToDelete,
  },
]

async function download(data: ShareEntryData) {
  const { type, imageSrc = '', imageId = '', longId, postId, result, withoutWatermark } = data
  // Started before the sheet closes and awaited after it, so the sheet does not stay up for the
  // whole download, yet `run` settles only when the download has. For an image with longId 'L1'
  // and imageId 'a' the id is 'L1'; without a longId, or for another type, it is 'a'.
  const isSaved = downloadResult({
    imageSrc,
    imageId: (type === 'image' && longId) || imageId,
    app: data.madeWith ?? appOfResult(result),
    withoutWatermark,
    trackParam: {
      app_id: data.appId,
      post_id: postId,
      origin: data.shareOrigin,
      user_scene: data.user_scene,
    },
  })
  await closeSheet()
  await isSaved
}

async function report({ appData, userInfo }: ShareEntryData) {
  await closeSheet()
  // Outside the app the report goes to a form on the web, with the page's address and the user's
  // id. Inside it a popup takes the ids of the shared app.
  if (!platform.isInApp) {
    openExternalLink(buildReportFormUrl('', window.location.href, useUserStore.getState().getUserId()))
    return
  }
  openStack(PopupId.ReportContentPopup, {
    colorMode: 'light',
    type: ReportResourceType.App,
    resourceId: appData?.resource.id,
    authorId: userInfo?.userId,
    pubId: appData?.id,
    trackProps: { tag_id: tagContext().labelId },
  })
}

async function askToDelete(data: ShareEntryData) {
  await closeSheet()
  const { appData, result, isCoverImage } = data
  if (data.type === 'image' && result) askToDeleteResult({ ...result, isCoverImage })
  // An image ends here, whether or not it had a result to ask about. An app goes on only with its
  // `appData`, which the confirming popup needs.
  if (data.type !== 'app' || !appData) return
  const { id: app_id, shortId: short_id } = appData.resource
  tracker.action.filter_delete_click({ short_id, app_id, source: 'mobile' })
  openStack(PopupId.AppDeleteConfirmPopup, { appData })
}
