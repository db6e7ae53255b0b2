/*
 * Lets the creator choose whether everybody or only they themselves may see an app. A press closes
 * the sheet first; then the choice goes to onSelect at once or, if this user may not keep apps
 * private yet, to offerPrivateApps as a callback. The choice itself is kept by the caller, who
 * passes it in as currentPermission.
 */
import { useEffect } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { VipTag } from '#/ui-kit/feedback/Tag'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PERMISSIONS, type Permission } from './permissions'
import { mayKeepPrivate, offerPrivateApps } from './privateApps'
import styles from './RemixFilterPermissionPopup.module.css'

export interface RemixFilterPermissionPopupProps {
  currentPermission?: Permission
  onSelect: (choice: Permission) => void
}

const close = () => popStack(PopupId.RemixFilterPermissionPopup)

/** Who may see an app: everybody, or only its creator. */
export function RemixFilterPermissionPopup({
  currentPermission = 'anyone',
  onSelect,
}: RemixFilterPermissionPopupProps) {
  // Subscribed to the credits store, so the VIP tag follows when the right to private apps changes
  // while the sheet is open.
  const isAllowed = useCreditsStore(mayKeepPrivate)

  useEffect(() => tracker.exposure.filter_permission_popup_view({}), [])

  function choose(permission: Permission) {
    // Event and selection are bundled, so the update is reported only when the choice takes
    // effect. If the offer never calls this, the permission stays as it was.
    const select = () => {
      tracker.action.filter_permission_update({
        before_status: PERMISSIONS[currentPermission].status,
        after_status: PERMISSIONS[permission].status,
      })
      onSelect(permission)
    }
    void close()
    // Asked anew at the press instead of relying on the last render. Only the private choice can
    // be held up; "anyone" is selected directly.
    if (permission === 'only_me' && !mayKeepPrivate()) offerPrivateApps(select)
    else select()
  }

  return (
    <div className={styles.sheet}>
      <SheetHeader title={i18n.get('Remix_Publish_Permissions')} onClose={close} />
      <ul className={styles.rows}>
        {(['anyone', 'only_me'] as const).map(permission => (
          <li key={permission}>
            <button
              type="button"
              className={styles.row}
              aria-pressed={permission === currentPermission}
              onClick={() => choose(permission)}
            >
              <SvgIcon icon={PERMISSIONS[permission].icon} size={20} />
              {i18n.get(PERMISSIONS[permission].text)}
              <VipTag vipTag={permission === 'only_me' && !isAllowed} size={14} />
              {permission === currentPermission && (
                <SvgIcon icon="base-checkMark" size={20} className={styles.mark} />
              )}
            </button>
          </li>
        ))}
      </ul>
    </div>
  )
}
