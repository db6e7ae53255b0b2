import type { ComponentProps } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { type IconSource, SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './Chip.module.css'

interface ChipProps extends ComponentProps<'button'> {
  /** Given for chips that can be chosen; left out for suggestions, which only act. */
  selected?: boolean
  icon?: IconSource
}

export function Chip({ selected, icon, className, children, ...rest }: ChipProps) {
  return (
    <button
      type="button"
      aria-pressed={selected}
      {...rest}
      className={classNames(styles.chip, selected && styles.selected, className)}
    >
      {icon && <SvgIcon icon={icon} size={14} />}
      {children}
    </button>
  )
}
