/*
 * Asks once more before a plan is cancelled, naming the day until which it runs on. It doesn't end
 * the plan itself: the caller hands in the action.
 */
import { formatDay } from '#/foundation/i18n/formatDay'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import styles from './dialogs.module.css'

interface CancelKeepSubscriptionPopupProps {
  /** Until then the plan runs on, as in "2027-11-23". */
  formattedDate: string
  cancelPlan: () => void
}

/** The one question before a plan ends. */
export function CancelKeepSubscriptionPopup({ formattedDate, cancelPlan }: CancelKeepSubscriptionPopupProps) {
  const close = () => popStack(PopupId.CancelKeepSubscriptionPopup)
  // Noon without a zone is read as local time, so the day stays the same everywhere. The bare date
  // would be read as midnight UTC, which is still the day before west of Greenwich.
  const date = formatDay(new Date(`${formattedDate}T12:00`).valueOf())

  // Closes without waiting and then runs the action, so this dialog shows neither progress nor
  // failure; that is left to whoever passed cancelPlan.
  function confirm() {
    void close()
    cancelPlan()
  }

  return (
    <div className={styles.sheet}>
      <h2 className={styles.title}>{i18n.get('Business_Cancel_Plan')}</h2>
      <p className={styles.text}>{i18n.getHtml('Business_Cancel_Plan_Desc', { date })}</p>
      <Button size="large" block onClick={confirm}>
        {i18n.get('Business_Cancel_Plan_Confirm_Button')}
      </Button>
      <Button type="secondary" size="large" block onClick={close}>
        {i18n.get('Common_Cancel_Action')}
      </Button>
    </div>
  )
}
