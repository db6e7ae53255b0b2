/*
 * Renders a link to one of two policies, taking both the popup to open and the text to show from a
 * single table.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import styles from './PolicyLink.module.css'

/**
 * The keys are the values allowed for `policy`, so a missing entry is a type error and not an
 * empty link.
 */
const POLICIES = {
  terms: { popup: PopupId.TermsOfService, text: 'SupportPolicy_ServicesTerm_Link' },
  privacy: { popup: PopupId.PrivacyPolicy, text: 'SupportPolicy_PrivacyPolicy_Link' },
} as const

/** Opens a policy over the current screen. */
export function PolicyLink({ policy }: { policy: keyof typeof POLICIES }) {
  const { popup, text } = POLICIES[policy]
  return (
    <button type="button" className={styles.link} onClick={() => openStack(popup)}>
      {i18n.get(text)}
    </button>
  )
}
