/*
 * Opens a popup with the app's present audience and carries the choice to the server. Only a reply
 * with code 0 changes the live app, tells listeners and closes the sheet; any other outcome shows
 * an error and leaves all of that as it was.
 */
import { tracker } from '#/analytics/tracker'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import type { ApiResponse } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './chooseAudience.module.css'
import { type LiveApp, liveApps } from './liveApps'
import { ANYONE, isPrivateApp, ONLY_ME } from './model/appAudience'

/**
 * Lets the creator of an app choose who sees it. Until the server has agreed, nothing has changed; `close` then closes
 * the sheet that offered it.
 */
export function chooseAudience(app: LiveApp, close: () => Promise<unknown>): void {
  const isPrivate = isPrivateApp(app)
  tracker.action.filter_permission_entry_click({ current_status: isPrivate ? 'private' : 'public' })
  openStack(PopupId.RemixFilterPermissionPopup, {
    currentPermission: isPrivate ? 'only_me' : 'anyone',
    // Whatever is not 'only_me' counts as open to anyone.
    onSelect: (choice: string) => changeVisibility(app, choice === 'only_me' ? ONLY_ME : ANYONE, close),
  })
}

async function changeVisibility(
  { id }: LiveApp,
  visibility: Publication['visibility'],
  close: () => Promise<unknown>,
) {
  // A failed request becomes an empty reply. Its code is undefined, not 0, so it takes the same
  // way out as a refusal, with the general text for want of a msg.
  const reply: Partial<ApiResponse> = await publicationApi
    .updateAppVisibility(id, visibility)
    .catch(() => ({}))
  if (reply.code !== 0) {
    Toast.error(reply.msg || i18n.get('Common_Please_Retry_Toast'))
    return
  }
  // Set before the event goes out, so that listeners who read the live app find the new
  // visibility.
  liveApps.set(id, { visibility })
  contentEvents.emit('appVisibilityChanged', { appId: id })
  // The toast waits until the sheet has closed.
  await close()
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
