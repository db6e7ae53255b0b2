/*
 * Draws two text buttons in one paragraph, for the terms of service and the privacy policy; a tap
 * hands the matching popup id to openStack, and nothing is kept here.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import styles from './PolicyLinks.module.css'

/** What one agrees to by buying. */
export function PolicyLinks() {
  return (
    <p className={styles.links}>
      <button type="button" onClick={() => openStack(PopupId.TermsOfService)}>
        {i18n.get('SupportPolicy_ServicesTerm_Link')}
      </button>
      <button type="button" onClick={() => openStack(PopupId.PrivacyPolicy)}>
        {i18n.get('SupportPolicy_PrivacyPolicy_Link')}
      </button>
    </p>
  )
}
