import { type KeyboardEvent, useRef, useState } from 'react'
import { descriptionFormConfig } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { isDefaultTitle } from '../prompt/reconcileInputs'
import styles from './AutoWidthTitleInput.module.css'

interface AutoWidthTitleInputProps {
  defaultValue: string
  /** One has left it with other words. */
  onChange: (title: string) => void
  /** Pixels, or a length. */
  maxWidth?: number | string
  className?: string
}

/** A title that is edited in its place, as large as its text. Left blank, it takes its earlier text again. */
export function AutoWidthTitleInput({
  defaultValue,
  onChange,
  maxWidth = 320,
  className,
}: AutoWidthTitleInputProps) {
  const fieldRef = useRef<HTMLTextAreaElement>(null)
  const [text, setText] = useState(defaultValue)
  const [givenText, setGivenText] = useState(defaultValue)

  if (givenText !== defaultValue) {
    setGivenText(defaultValue)
    setText(defaultValue)
  }

  // Nobody has thought of a title yet.
  const isUnnamed = isDefaultTitle(text, i18n.get('FormV2_Desc_UserInput'))

  function leave() {
    if (!text.trim()) setText(defaultValue)
    else if (text !== defaultValue) onChange(text)
  }

  function leaveOnEnter(event: KeyboardEvent<HTMLTextAreaElement>) {
    if (event.key !== 'Enter' || event.nativeEvent.isComposing) return
    event.preventDefault()
    event.currentTarget.blur()
  }

  return (
    <span
      className={classNames(styles.box, className)}
      style={{ maxWidth }}
      data-unnamed={isUnnamed || undefined}
    >
      <span className={styles.sizer} data-text={text}>
        <textarea
          ref={fieldRef}
          className={styles.field}
          dir="auto"
          rows={1}
          cols={1}
          value={text}
          maxLength={descriptionFormConfig.VARIABLE_TEXT_MAX}
          aria-label={`${i18n.get('Build_BuildPage_EditYourTitle_Tooltip')}: ${defaultValue}`}
          onChange={event => setText(event.target.value.replace(/\s*\n\s*/g, ' '))}
          onKeyDown={leaveOnEnter}
          onBlur={leave}
        />
      </span>
      {/* The field itself can be reached by keys. */}
      <button
        type="button"
        className={styles.edit}
        tabIndex={-1}
        aria-hidden
        onClick={() => {
          fieldRef.current?.focus()
          // Whoever asks for another title writes it anew.
          fieldRef.current?.select()
        }}
      >
        <SvgIcon icon="base-edit" size={14} />
      </button>
    </span>
  )
}
