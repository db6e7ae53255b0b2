/*
 * Draws the row for agreeing to the terms around a checkbox that its parent controls, with links
 * to both policies in the text.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './LoginTermsCheckbox.module.css'
import { PolicyLink } from './PolicyLink'

export interface LoginTermsCheckboxProps {
  /**
   * Decides the box, the icon and the icon's style together, so they cannot disagree.
   */
  isChecked: boolean
  onChange: (isChecked: boolean) => void
}

/** A tap anywhere on the row counts, except on the links. */
export function LoginTermsCheckbox({ isChecked, onChange }: LoginTermsCheckboxProps) {
  // One `label` holds the box, the icon and the text, which lets all of them toggle it without
  // ids. The policy links are buttons and keep their taps to themselves.
  return (
    <label className={styles.row}>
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
      <span>
        {i18n.get('Business_Agree_Privacy')} <PolicyLink policy="terms" />{' '}
        {i18n.get('Business_Agree_Privacy_And')} <PolicyLink policy="privacy" />
      </span>
    </label>
  )
}
