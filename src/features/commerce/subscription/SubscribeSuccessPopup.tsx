/*
 * Congratulates the customer after a purchase, under a picture of the moon. It holds no state and
 * checks no payment, so whoever opens it must know that the purchase went through. Its button just
 * takes the popup off the stack.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { MoonPhase } from '#/ui-kit/feedback/MoonPhase'
import styles from './dialogs.module.css'

const MOON_PX = 96

export function SubscribeSuccessPopup() {
  return (
    <div className={classNames(styles.sheet, styles.joy)}>
      <MoonPhase phase={1} size={MOON_PX} className={styles.moon} />
      <h2 className={styles.title}>{i18n.get('Commercial_Congratulations_Text')}</h2>
      <p className={styles.text}>{i18n.get('Commercial_Pay_Success_Description')}</p>
      <Button size="large" block onClick={() => popStack(PopupId.SubscribeSuccessPopup)}>
        {i18n.get('Commercial_Pay_Success_Button')}
      </Button>
    </div>
  )
}
