/*
 * Adds an icon to Button, before or after the label, and swaps it for a spinner while loading.
 * Without children the button is told that it holds only an icon.
 */
import { classNames } from '#/ui-kit/classNames'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { type IconSource, SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { Button, type ButtonProps, buttonIconPx } from './Button'
import styles from './button.module.css'

export interface IconButtonProps extends ButtonProps {
  icon?: IconSource
  position?: 'left' | 'right'
  iconSize?: number
  iconColor?: string
  iconClassName?: string
  /**
   * Counts only when disabled itself is not given.
   */
  extraProps?: { disabled?: boolean }
}

export function IconButton({
  icon,
  position = 'left',
  iconSize,
  iconColor,
  iconClassName,
  extraProps,
  loading = false,
  disabled,
  size = 'medium',
  className,
  children,
  ...rest
}: IconButtonProps) {
  // The spinner appears while loading even if there is no icon, and keeps the size that belongs to
  // the button, whatever iconSize says.
  const mark = loading ? (
    <Spinner size={buttonIconPx(size)} color="currentColor" />
  ) : (
    icon && (
      <SvgIcon
        icon={icon}
        size={iconSize ?? buttonIconPx(size)}
        color={iconColor}
        className={iconClassName}
      />
    )
  )
  // An explicit disabled wins, false included; otherwise loading or extraProps disables the
  // button.
  return (
    <Button
      {...rest}
      className={classNames(loading && styles.busy, className)}
      size={size}
      disabled={disabled ?? (loading || extraProps?.disabled)}
      iconOnly={!children}
    >
      {position === 'left' && mark}
      {children && <span className={styles.label}>{children}</span>}
      {position === 'right' && mark}
    </Button>
  )
}
