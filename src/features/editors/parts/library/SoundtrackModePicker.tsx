/*
 * Lists the ways a film can sound as buttons and marks the current one. The mode isn't passed in:
 * modeOf works it out from the soundtrack's fields, so the mark can't disagree with them. A press
 * only reports the mode; turning it into a soundtrack is up to the parent.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { Tag } from '#/ui-kit/feedback/Tag'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './SoundtrackModePicker.module.css'
import { modeOf, SOUNDTRACK_OPTIONS, type SoundtrackMode } from './soundtracks'

interface SoundtrackModePickerProps {
  useAi: boolean
  selectId: string
  /** Long films have no music of the AI's. */
  options?: typeof SOUNDTRACK_OPTIONS
  /**
   * Also called for the mode that is already on, so the parent must cope with a choice that
   * changes nothing.
   */
  handleOnSelect: (mode: SoundtrackMode) => void
}

/** Music by the AI, from the library, or none. */
export function SoundtrackModePicker(props: SoundtrackModePickerProps) {
  const { options = SOUNDTRACK_OPTIONS, handleOnSelect } = props
  // Takes the props as they are, for useAi and selectId are among them.
  const current = modeOf(props)
  return (
    <ul className={styles.list}>
      {options.map(({ value, icon, title, subtitle, isNew }) => (
        <li key={value}>
          <button
            type="button"
            aria-pressed={value === current}
            className={styles.mode}
            onClick={() => handleOnSelect(value)}
          >
            <SvgIcon icon={icon} size={20} />
            <span className={styles.words}>
              <span className={styles.title}>
                {i18n.get(title)}
                {isNew && <Tag>{i18n.get('Common_New_Tag')}</Tag>}
              </span>
              <small className={styles.subtitle}>{i18n.get(subtitle)}</small>
            </span>
          </button>
        </li>
      ))}
    </ul>
  )
}
