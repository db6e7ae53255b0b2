/*
 * Offers a WhatsApp chat and reports once, when the dialog goes away, whether the user took it up.
 * `startWriting` notes the answer in a ref, opens the chat and closes the dialog; the effect's
 * cleanup then reads the ref.
 */
import { useEffect, useRef } from 'react'
import { FEEDBACK_WHATSAPP_NUMBER, openWhatsAppChat } from '#/account/contactLinks'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { tracker } from '#/analytics/tracker'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import styles from './FeedbackPopup.module.css'

const closePopup = () => popStack(PopupId.FeedbackPopup)

/** Invites the user to write to us on WhatsApp. */
export function FeedbackPopup() {
  // A ref and not state: the cleanup below belongs to the first render and would see that render's
  // `false` for good.
  const isWriting = useRef(false)

  useEffect(() => {
    // Read on opening, so the event names the place the dialog was opened from, even if the source
    // has changed by the time it closes.
    const { location1 } = trackRecorder.source
    // A tap on the mask declines as well.
    return () => tracker.action.feedback_popup_button_click({ is_add: isWriting.current, location1 })
  }, [])

  function startWriting() {
    // Must come before closing, since the cleanup sends whatever stands here.
    isWriting.current = true
    openWhatsAppChat(FEEDBACK_WHATSAPP_NUMBER)
    closePopup()
  }

  return (
    <DialogContent
      className={styles.centered}
      picture={<img className={styles.picture} src={brandResources.image.Pemby_Comment_Empty} alt="" />}
      title={i18n.get('Feedback_Whatsapp_Title')}
      isStacked
      actions={
        <>
          <Button type="ghost" size="large" onClick={closePopup}>
            {i18n.get('Common_Cancel_Action')}
          </Button>
          <Button size="large" onClick={startWriting}>
            {i18n.get('Common_Confirm_Action')}
          </Button>
        </>
      }
    >
      {i18n.get('Feedback_Whatsapp_Desc')}
    </DialogContent>
  )
}
