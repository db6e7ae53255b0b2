import { type FocusEvent, useRef, useState } from 'react'
import { descriptionFormConfig } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { leaveOnEnter } from '#/ui-kit/leaveOnEnter'
import styles from './AutoWidthTitleInput.module.css'

interface AutoWidthTitleInputProps {
  defaultValue: string
  onBlur?: (event: FocusEvent<HTMLInputElement>) => void
  /** Pixels, or a length. */
  maxWidth?: number | string
  minWidth?: number | string
  maxLength?: number
  readonly?: boolean
  className?: string
}

/** A title that is edited in its place, as wide as its text. Left blank, it takes its earlier text again. */
export function AutoWidthTitleInput({
  defaultValue,
  onBlur,
  maxWidth = 320,
  minWidth = 0,
  maxLength = descriptionFormConfig.VARIABLE_TEXT_MAX,
  readonly = false,
  className,
}: AutoWidthTitleInputProps) {
  const fieldRef = useRef<HTMLInputElement>(null)
  const [text, setText] = useState(defaultValue)
  const [givenText, setGivenText] = useState(defaultValue)

  if (givenText !== defaultValue) {
    setGivenText(defaultValue)
    setText(defaultValue)
  }

  return (
    <span className={classNames(styles.box, className)} style={{ maxWidth }}>
      <span className={styles.sizer} data-text={text} style={{ minWidth }}>
        <input
          ref={fieldRef}
          className={styles.field}
          size={1}
          value={text}
          maxLength={maxLength}
          readOnly={readonly}
          onChange={event => setText(event.target.value)}
          onKeyDown={leaveOnEnter}
          onBlur={event => {
            if (!text.trim()) setText(defaultValue)
            onBlur?.(event)
          }}
        />
      </span>
      <button
        type="button"
        className={styles.edit}
        aria-label={i18n.get('Profile_AppCard_Edit_HoverAct')}
        onClick={() => fieldRef.current?.focus()}
      >
        <SvgIcon icon="base-edit" size={16} />
      </button>
    </span>
  )
}
