/*
 * Opens the permission popup for an app and applies the choice. The choice goes to the server
 * first; once the reply has code 0, the local app record is updated, listeners are told, the share
 * sheet closes and a toast confirms the new audience.
 */
import { tracker } from '#/analytics/tracker'
import { liveApps } from '#/domain/apps/liveApps'
import { ANYONE, isPrivateApp, ONLY_ME } from '#/domain/apps/model/appAudience'
import type { ShareDetail } from '#/domain/share/shareRecords'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import type { ApiResponse } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack, popStack } from '#/navigation/popupStack'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './choosePermission.module.css'

/** Lets the creator of an app choose who sees it. Until the server has agreed, nothing has changed. */
export function choosePermission(detail: ShareDetail): void {
  const isPrivate = isPrivateApp(detail)
  tracker.action.filter_permission_entry_click({ current_status: isPrivate ? 'private' : 'public' })
  openStack(PopupId.RemixFilterPermissionPopup, {
    currentPermission: isPrivate ? 'only_me' : 'anyone',
    // Any choice other than 'only_me' is sent as ANYONE.
    onSelect: (choice: string) => changeVisibility(detail, choice === 'only_me' ? ONLY_ME : ANYONE),
  })
}

async function changeVisibility({ appData }: ShareDetail, visibility: Publication['visibility']) {
  if (!appData) return
  // A failed request becomes an empty reply. Its code is undefined, so it takes the same branch as
  // a refusal, and with no msg the general retry text is shown.
  const reply: Partial<ApiResponse> = await publicationApi
    .updateAppVisibility(appData.id, visibility)
    .catch(() => ({}))
  if (reply.code !== 0) {
    Toast.error(reply.msg || i18n.get('Common_Please_Retry_Toast'))
    return
  }
  // Set before the event goes out, so a listener that reads liveApps finds the new visibility.
  liveApps.set(appData.id, { visibility })
  contentEvents.emit('appVisibilityChanged', { appId: appData.id })
  // Awaited so that the toast comes after the sheet has been popped.
  await popStack(PopupId.Share2AppPopup)
  Toast.custom(<PermissionToast isPrivate={visibility === ONLY_ME} />)
}

/** Says who can see an app from now on. */
function PermissionToast({ isPrivate }: { isPrivate: boolean }) {
  return (
    <span className={styles.toast}>
      <SvgIcon icon={isPrivate ? 'base-lock' : 'base-eye'} size={20} />
      {i18n.get(isPrivate ? 'AppDetail_Permissions_Toast1' : 'AppDetail_Permissions_Toast2')}
    </span>
  )
}
