import type { ComponentProps } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './BuildFormItemCard.module.css'

interface BuildFormItemCardProps extends ComponentProps<'section'> {
  /** The creator has settled it. What people fill in themselves is tinted. */
  isLock?: boolean
  /** What belongs to the card is open beside it, or it is being written in. */
  active?: boolean
  disabled?: boolean
}

/** The ground of everything that can be built into an app. */
export function BuildFormItemCard(props: BuildFormItemCardProps) {
  const { isLock = true, active = false, disabled = false, className, ...rest } = props
  return (
    <section
      {...rest}
      className={classNames(
        styles.card,
        !isLock && styles.open,
        active && styles.active,
        disabled && styles.disabled,
        className,
      )}
    />
  )
}
