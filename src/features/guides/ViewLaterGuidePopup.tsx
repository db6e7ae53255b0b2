/*
 * Invites the user to switch notifications on, with a button to the settings of the host app and a
 * close button. Both end by popping this popup, but only the settings button is tracked.
 */
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './guides.module.css'

/** Offers to turn notifications on to somebody who leaves a run to itself. */
export function ViewLaterGuidePopup() {
  const close = () => popStack(PopupId.ViewLaterGuidePopup)

  // The bridge method is optional: where the host doesn't provide it, nothing opens, yet the click
  // is still tracked and the popup still closes. The close button skips both steps and goes
  // straight to the pop.
  function openSettings() {
    hostBridge.openNotificationSettings?.()
    tracker.action.push_button_click({ locaiton: 'view_later' })
    close()
  }

  return (
    <section className={styles.sheet}>
      <HeaderButton
        icon="base-close"
        className={styles.close}
        aria-label={i18n.get('Common_Close_Action')}
        onClick={close}
      />
      <div className={styles.banner} aria-hidden>
        <SvgIcon icon="base-bell" size={64} isLit />
      </div>
      <h2 className={styles.title}>{i18n.get('Push_guide_popup_title')}</h2>
      <p className={styles.text}>{i18n.get('Push_guide_popup_text')}</p>
      <Button block size="large" onClick={openSettings}>
        {i18n.get('Push_guide_popup_button')}
      </Button>
    </section>
  )
}
