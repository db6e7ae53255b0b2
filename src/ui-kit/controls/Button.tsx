/*
 * Draws a button with optional icons on either side of its label, and a spinner while it is
 * loading. The press handler and the two icon slots both depend on the loading state. The look is
 * chosen by type, whereas the native type attribute follows from submits alone.
 */
import type { ComponentProps, CSSProperties, MouseEvent, ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { type IconSource, SvgIcon, type SvgIconProps } from '#/ui-kit/icons/SvgIcon'
import styles from './Button.module.css'

/**
 * Sizes the icon, the spinner and the --ring style variable alike. Its keys are also the allowed
 * button sizes.
 */
const ICON_PX = { mini: 12, small: 14, middle: 16, large: 20, xlarge: 24 }

export type ButtonSize = keyof typeof ICON_PX
export type ButtonType =
  | 'primary'
  | 'secondary'
  | 'function'
  | 'outline'
  | 'ghost'
  | 'danger'
  | 'gold'
  | 'dark_primary'
  | 'dark_secondary'
  | 'plain'
  | 'shadow'

interface ButtonProps extends Omit<ComponentProps<'button'>, 'type'> {
  type?: ButtonType
  size?: ButtonSize
  icon?: IconSource
  iconConfig?: Partial<SvgIconProps>
  iconPosition?: 'left' | 'right' | 'both'
  block?: boolean
  /** Looks disabled but answers a press, for example to say what is still missing. */
  interactiveDisabled?: boolean
  loading?: boolean
  /** Sends the form that it stands in, also for the Enter key. */
  submits?: boolean
  iconOnly?: boolean
}

export function Button({
  type = 'primary',
  size = 'middle',
  icon,
  iconConfig,
  iconPosition = 'left',
  block,
  disabled = false,
  interactiveDisabled = false,
  loading = false,
  submits = false,
  iconOnly,
  className,
  style,
  onClick,
  children,
  ...rest
}: ButtonProps) {
  // Only undefined, null and the empty string count as no label, so a 0 is still shown. Without a
  // label the button takes its icon-only shape unless iconOnly says otherwise.
  const hasLabel = children !== undefined && children !== null && children !== ''
  const isIconOnly = iconOnly ?? !hasLabel
  const isOff = disabled || loading

  function press(event: MouseEvent<HTMLButtonElement>) {
    // A form would be sent even though nobody heard the press.
    if (loading) event.preventDefault()
    else onClick?.(event)
  }

  // While loading, the left slot swaps its icon for the spinner and the right one keeps its own.
  // Without an icon, the spinner takes whichever slot iconPosition names, so it appears even on a
  // button that had none.
  function renderSlot(side: 'left' | 'right'): ReactNode {
    if (iconPosition !== side && iconPosition !== 'both') return null
    if (loading && (!icon || side === 'left')) return <Spinner size={ICON_PX[size]} color="currentColor" />
    return icon && <SvgIcon icon={icon} size={ICON_PX[size]} {...iconConfig} />
  }

  // Loading sets aria-disabled but not the native attribute, so the button can keep the focus and
  // press has to hold back clicks. With interactiveDisabled, a disabled button likewise stays
  // pressable and onClick still runs.
  return (
    <button
      {...rest}
      type={submits ? 'submit' : 'button'}
      className={classNames(
        styles.button,
        styles[size],
        styles[type],
        isIconOnly && styles.iconOnly,
        block && styles.block,
        isOff && styles.off,
        loading && !disabled && styles.busy,
        loading && !icon && hasLabel && styles.gained,
        className,
      )}
      style={{ '--ring': `${ICON_PX[size]}px`, ...style } as CSSProperties}
      disabled={disabled && !interactiveDisabled}
      aria-disabled={isOff || undefined}
      aria-busy={loading || undefined}
      onClick={press}
    >
      {renderSlot('left')}
      {hasLabel && <span className={styles.label}>{children}</span>}
      {renderSlot('right')}
    </button>
  )
}
