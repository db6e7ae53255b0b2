import { FEEDBACK_WHATSAPP_NUMBER, openWhatsAppChat } from '#/account/contactLinks'
import { tracker } from '#/analytics/tracker'
import { trackRecorder } from '#/analytics/trackRecorder'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { usePopupStackStore } from '#/mobile/navigation/usePopupStackStore'
import { classNames } from '#/ui-kit/classNames'
import { MobileButton } from '#/ui-kit/controls/MobileButton'
import styles from '../dialog.module.css'

/** Invites the user to write to us on WhatsApp. */
export function FeedbackPopup() {
  function close(isWriting: boolean) {
    if (isWriting) openWhatsAppChat(FEEDBACK_WHATSAPP_NUMBER)
    usePopupStackStore.getState().popStack(PopupId.FeedbackPopup)
    tracker.action.feedback_popup_button_click({
      is_add: isWriting,
      location1: trackRecorder.source.location1,
    })
  }

  return (
    <section className={classNames(styles.card, styles.centered)}>
      <img className={styles.picture} src={brandResources.image.Pemby_Comment_Empty} alt="" />
      <h2 className={styles.title}>{i18n.get('Feedback_Whatsapp_Title')}</h2>
      <p className={styles.text}>{i18n.get('Feedback_Whatsapp_Desc')}</p>
      <div className={styles.actions}>
        <MobileButton size="large" block onClick={() => close(true)}>
          {i18n.get('Common_Confirm_Action')}
        </MobileButton>
        <MobileButton type="ghost" size="large" block onClick={() => close(false)}>
          {i18n.get('Common_Cancel_Action')}
        </MobileButton>
      </div>
    </section>
  )
}
