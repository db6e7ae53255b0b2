/*
 * Draws the row with which a user agrees to the terms, and the links that open the two policies.
 * The row holds no state: it reports each change to its parent and shows what comes back.
 * `PolicyLink` finds its popup and text in one table and is also used by the consent popup.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './LoginTerms.module.css'

/**
 * A new entry here widens what `PolicyLink` accepts, as its `policy` prop is typed by the keys.
 * `as const` keeps the texts as literal keys instead of plain strings.
 */
const POLICIES = {
  terms: { popup: PopupId.TermsOfService, text: 'SupportPolicy_ServicesTerm_Link' },
  privacy: { popup: PopupId.PrivacyPolicy, text: 'SupportPolicy_PrivacyPolicy_Link' },
} as const

interface LoginTermsCheckboxProps {
  isChecked: boolean
  /**
   * Gets the new state, not the old one; without an update from the parent the box stays as it
   * was.
   */
  onChange: (isChecked: boolean) => void
}

/** A tap anywhere on the row counts, except on the links. */
export function LoginTermsCheckbox({ isChecked, onChange }: LoginTermsCheckboxProps) {
  // The `label` around the input passes taps on to it. The links are buttons, and a label leaves
  // taps on such controls to them, so reading a policy does not change the consent.
  return (
    <label className={styles.row}>
      <span className={styles.check}>
        <input
          className={styles.box}
          type="checkbox"
          checked={isChecked}
          onChange={event => onChange(event.target.checked)}
        />
        <SvgIcon
          className={isChecked ? styles.checked : styles.unchecked}
          icon={isChecked ? 'base-checkBox-select' : 'base-checkBox-normal'}
          size={20}
        />
      </span>
      <span>
        {i18n.get('Business_Agree_Privacy')} <PolicyLink policy="terms" />{' '}
        {i18n.get('Business_Agree_Privacy_And')} <PolicyLink policy="privacy" />
      </span>
    </label>
  )
}

/** Opens a policy over the current screen. */
export function PolicyLink({ policy }: { policy: keyof typeof POLICIES }) {
  const { popup, text } = POLICIES[policy]
  return (
    <button type="button" className={styles.link} onClick={() => openStack(popup)}>
      {i18n.get(text)}
    </button>
  )
}
