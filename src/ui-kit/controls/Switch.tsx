/*
 * Turns a native checkbox into a switch, keeping its keyboard and form behaviour.
 */
import type { ComponentProps } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './Switch.module.css'

interface SwitchProps extends Omit<ComponentProps<'input'>, 'onChange' | 'size'> {
  checked?: boolean
  /**
   * Receives the new state instead of the event.
   */
  onChange?: (isChecked: boolean) => void
  containerClassName?: string
  /** For rows where a mouse works. */
  isSmall?: boolean
}

/** Name it with `aria-label`, or put it inside a label. */
export function Switch({ containerClassName, isSmall, className, onChange, ...rest }: SwitchProps) {
  // `rest` comes first, so a caller can't change `type` or `role`. With `checked` given, the
  // caller has to store the new state or the switch springs back.
  return (
    <span className={classNames(styles.box, containerClassName)}>
      <input
        {...rest}
        type="checkbox"
        role="switch"
        aria-checked={rest.checked}
        className={classNames(styles.switch, isSmall && styles.small, className)}
        onChange={event => onChange?.(event.target.checked)}
      />
    </span>
  )
}
