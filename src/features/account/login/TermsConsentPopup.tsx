/*
 * Asks for consent when signing in was tried without it, and leaves all that follows to the
 * caller. Confirming only runs `callback`, which must also close this popup, as the one from
 * `LoginSheet` does before it signs in. Cancelling closes the popup without calling it, so the
 * waiting sign-in is dropped.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { PolicyLink } from './LoginTerms'
import styles from './TermsConsentPopup.module.css'

/** Asks for the consent that signing in needs; `callback` goes on from there. */
export function TermsConsentPopup({ callback }: { callback: () => void }) {
  return (
    <section className={styles.sheet}>
      <h2 className={styles.title}>{i18n.get('Commercial_Pricing_Terms')}</h2>
      <p className={styles.text}>
        {i18n.get('SupportPolicy_AgreeText_Text')} <PolicyLink policy="terms" />{' '}
        {i18n.get('SupportPolicy_And_Text')} <PolicyLink policy="privacy" />.
      </p>
      <Button size="large" block onClick={callback}>
        {i18n.get('Common_Confirm_Action')}
      </Button>
      <Button type="ghost" size="large" block onClick={() => popStack()}>
        {i18n.get('Common_Cancel_Action')}
      </Button>
    </section>
  )
}
