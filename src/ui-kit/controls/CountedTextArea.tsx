/*
 * Shows a text area with a count and a clear button in its footer. The owner holds the text:
 * typing and clearing both go out through onChange, and the count follows the value that comes
 * back.
 */
import type { ComponentProps, ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './CountedTextArea.module.css'
import { TextArea } from './TextArea'

/**
 * onChange gives the text instead of the event. It is cut to maxLength first, while a longer value
 * set by the owner is counted as it is, such as 12/10.
 */
interface CountedTextAreaProps extends Omit<ComponentProps<'textarea'>, 'value' | 'onChange'> {
  value: string
  maxLength: number
  onChange: (value: string) => void
  /** Stands before the count. */
  children?: ReactNode
}

/** A text with its length below it, and a way to empty it. */
export function CountedTextArea({
  value,
  maxLength,
  onChange,
  className,
  children,
  ...rest
}: CountedTextAreaProps) {
  // The remaining props go to the text area, but className goes to the frame around it.
  return (
    <div className={classNames(styles.frame, className)}>
      <TextArea
        {...rest}
        value={value}
        maxLength={maxLength}
        className={styles.area}
        onChange={({ target }) => onChange(target.value.slice(0, maxLength))}
      />
      <footer className={styles.foot}>
        {children}
        <bdi className={styles.count}>
          {value.length}/{maxLength}
        </bdi>
        <button
          type="button"
          disabled={!value}
          aria-label={i18n.get('Common_Delete_Action')}
          className={styles.clear}
          onClick={() => onChange('')}
        >
          <SvgIcon icon="base-solidDelete" size={20} />
        </button>
      </footer>
    </div>
  )
}
