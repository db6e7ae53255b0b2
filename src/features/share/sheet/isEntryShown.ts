/*
 * Decides whether a share entry appears for a given thing. An invitation is first held to a short
 * list of target apps; after that, a rule is looked up by the entry's type string. An entry with
 * no rule, such as 'permission', is shown.
 */
import { isAudited } from '#/domain/apps/model/appAudience'
import type { ShareDetail } from '#/domain/share/shareRecords'
import { PopupId } from '#/foundation/popupIds'
import { isScreenBuilt } from '#/navigation/screens'
import { ManageAction, ShareAction, SharePlatform } from './ShareEntry'

const INVITATION_TARGETS: string[] = [SharePlatform.Whatsapp, SharePlatform.Telegram, SharePlatform.Messenger]

const isGif = ({ imageSrc = '' }: ShareDetail) => imageSrc.endsWith('.gif')
const isWork = ({ type }: ShareDetail) => type === 'post' || type === 'image' || type === 'app'

type Rule = (detail: ShareDetail, isOwn: boolean) => boolean

/**
 * Keys are the enum values, so a lookup must match them exactly, case included: TikTok's key is
 * 'Tiktok'.
 */
const RULES: Partial<Record<string, Rule>> = {
  [SharePlatform.TikTok]: detail => !isGif(detail),
  [SharePlatform.Instagram]: detail => !isGif(detail),
  [ShareAction.Download]: detail =>
    isWork(detail) && Boolean(detail.imageId) && detail.shareOrigin !== 'download_trigger',
  // Only an app has to be audited before its link can be copied.
  [ShareAction.CopyLink]: ({ type, appData }) => type !== 'app' || isAudited(appData),
  [ShareAction.GenPoser]: detail =>
    detail.type !== 'invitation' && !isGif(detail) && !detail.imageSrc?.endsWith('.mp4'),
  // Reporting and deleting exclude each other: one needs somebody else's work, the other the
  // user's own.
  [ManageAction.Report]: (detail, isOwn) =>
    isWork(detail) && !isOwn && Boolean(detail.allowReport) && Boolean(detail.appData),
  [ManageAction.Delete]: (detail, isOwn) => isOwn && !detail.hiddenDeleteBtn && isDeletable(detail),
}

/**
 * An app can be deleted where the confirmation popup is built, a picture when it has a result.
 * Other types, posts included, give false.
 */
function isDeletable({ type, result }: ShareDetail) {
  if (type === 'app') return isScreenBuilt(PopupId.AppDeleteConfirmPopup)
  return type === 'image' && result !== undefined
}

/** Whether something can be done with what is shared. `isOwn`: it is the user's. */
export function isEntryShown(entryType: string, detail: ShareDetail, isOwn: boolean): boolean {
  const isTarget = Object.values<string>(SharePlatform).includes(entryType)
  if (isTarget && detail.type === 'invitation' && !INVITATION_TARGETS.includes(entryType)) return false
  // The ?? fills in true only when no rule exists; a rule's false stays false.
  return RULES[entryType]?.(detail, isOwn) ?? true
}
