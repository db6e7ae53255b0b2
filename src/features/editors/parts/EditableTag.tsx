import { type KeyboardEvent, useState } from 'react'
import { flushSync } from 'react-dom'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './EditableTag.module.css'

interface EditableTagProps {
  children: string
  editable?: boolean
  /** It has just been added, and waits for its words. */
  createByEdit?: boolean
  deletable?: boolean
  disabled?: boolean
  maxLength?: number
  /** Names the field. */
  label: string
  onChange?: (text: string) => void
  /** It was closed, or left without words. */
  onClose: () => void
  onClick?: () => void
  /** Its words are written: whoever writes several goes on with the next. */
  onEnter?: () => void
  className?: string
}

/** One function for all: a new one at each change would take the focus again. */
const takeFocus = (button: HTMLButtonElement | null) => button?.focus()

/** A chip whose words are written where they stand. */
export function EditableTag({
  children: text,
  editable = false,
  createByEdit = false,
  deletable = false,
  disabled = false,
  maxLength,
  label,
  onChange,
  onClose,
  onClick,
  onEnter,
  className,
}: EditableTagProps) {
  const [isEditing, setIsEditing] = useState(createByEdit)
  const [draft, setDraft] = useState(text)
  const [isLeftByKey, setIsLeftByKey] = useState(false)

  function press() {
    if (editable) {
      setDraft(text)
      setIsLeftByKey(false)
      setIsEditing(true)
    }
    onClick?.()
  }

  function commit() {
    setIsEditing(false)
    if (!draft.trim()) onClose()
    else if (draft !== text) onChange?.(draft)
  }

  function leaveOnKey(event: KeyboardEvent<HTMLInputElement>) {
    if (event.nativeEvent.isComposing || (event.key !== 'Enter' && event.key !== 'Escape')) return
    event.preventDefault()
    // What lies behind stays open.
    event.stopPropagation()
    setIsLeftByKey(true)
    event.currentTarget.blur()
    if (event.key === 'Enter' && draft.trim()) onEnter?.()
  }

  /** Letters go to the field that takes the button's place, the first one as well. */
  function write({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) {
    if (editable && /^[^\s]$/u.test(key) && !ctrlKey && !metaKey && !altKey) flushSync(press)
  }

  return (
    <span
      className={classNames(styles.tag, isEditing && styles.editing, disabled && styles.disabled, className)}
    >
      {isEditing ? (
        // The unseen copy of the words holds the width.
        <span className={styles.grow} data-text={draft}>
          <input
            ref={field => field?.focus()}
            size={1}
            dir="auto"
            value={draft}
            maxLength={maxLength}
            aria-label={label}
            // What stands there first is often only a proposal.
            onFocus={({ target }) => target.select()}
            onChange={event => setDraft(event.target.value)}
            onKeyDown={leaveOnKey}
            onBlur={commit}
          />
        </span>
      ) : (
        <button
          ref={isLeftByKey ? takeFocus : undefined}
          type="button"
          dir="auto"
          disabled={disabled}
          className={styles.words}
          onClick={press}
          onKeyDown={write}
        >
          {text}
        </button>
      )}
      {deletable && !disabled && !isEditing && (
        <button
          type="button"
          className={styles.close}
          aria-label={`${i18n.get('Common_Delete_Action')}: ${text}`}
          onClick={onClose}
        >
          <SvgIcon icon="base-close" size={10} />
        </button>
      )}
    </span>
  )
}
