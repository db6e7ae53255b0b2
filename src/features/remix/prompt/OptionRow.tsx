/*
 * Shows one option as a list row with its text and a delete button. The callbacks decide its form:
 * with onChange the text is a field, without it fixed words, and without onDelete the button stays
 * but is disabled. The row keeps no state, so each change goes to the owner and comes back as
 * text.
 */
import { descriptionFormConfig } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { TextArea } from '#/ui-kit/controls/TextArea'
import { type IconSource, SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './OptionRow.module.css'

interface Props {
  icon?: IconSource
  text: string
  /** Absent for an option that only has a fixed text. */
  onChange?: (text: string) => void
  /**
   * Called when the field loses the focus; fixed words never call it.
   */
  onLeave?: () => void
  /** Absent when it has to stay. */
  onDelete?: () => void
  /**
   * Names the field for screen readers, and the delete button, too, while the text is empty.
   */
  label?: string
  isNew?: boolean
}

/** One of the answers that an input offers. */
export function OptionRow({ icon, text, onChange, onLeave, onDelete, label, isNew }: Props) {
  return (
    <li className={styles.row}>
      {icon && <SvgIcon icon={icon} size={16} className={styles.icon} />}
      {onChange ? (
        <TextArea
          rows={1}
          value={text}
          maxLength={descriptionFormConfig.VARIABLE_TEXT_MAX}
          autoFocus={isNew}
          aria-label={label}
          className={styles.text}
          onChange={({ target }) => onChange(target.value)}
          onBlur={onLeave}
        />
      ) : (
        <span className={styles.fixed}>{text}</span>
      )}
      <button
        type="button"
        disabled={!onDelete}
        aria-label={`${i18n.get('Common_Delete_Action')}: ${text || label}`}
        className={styles.delete}
        onClick={onDelete}
      >
        <SvgIcon icon="base-close" size={16} />
      </button>
    </li>
  )
}
