import type { ComponentProps, CSSProperties, MouseEvent } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import styles from './button.module.css'

export type ButtonPreset = 'primary' | 'secondary' | 'black' | 'link' | 'vip-web' | 'vip-h5' | 'plain'
export type ButtonSize = 'nano' | 'mini' | 'small' | 'medium' | 'large' | 'normal' | 'huge'

const PRESET_STYLES: Record<ButtonPreset, string> = {
  primary: styles.primary,
  secondary: styles.secondary,
  black: styles.black,
  link: styles.plain,
  'vip-web': styles.vip,
  'vip-h5': styles.vip,
  plain: styles.function,
}

const SIZE_STYLES: Record<ButtonSize, string | undefined> = {
  nano: styles.nano,
  mini: styles.mini,
  small: styles.small,
  medium: undefined,
  large: styles.large,
  normal: undefined,
  huge: styles.xlarge,
}

/** Side in px of the icon or ring in a button of this size. */
export function buttonIconPx(size: ButtonSize): number {
  return size === 'nano' || size === 'mini' || size === 'small' ? 16 : 20
}

export interface ButtonProps extends ComponentProps<'button'> {
  preset?: ButtonPreset
  size?: ButtonSize
  active?: boolean
  cancel?: boolean
  loading?: boolean
  block?: boolean
  iconOnly?: boolean
  middleClassName?: string
  innerClassName?: string
  innerStyle?: CSSProperties
}

/** The button of wide layouts. While disabled or loading it keeps the focus and ignores clicks. */
export function Button({
  preset = 'primary',
  size = 'medium',
  disabled = false,
  active = false,
  cancel = false,
  loading = false,
  block = false,
  iconOnly = false,
  className,
  middleClassName,
  innerClassName,
  innerStyle,
  style,
  onClick,
  children,
  ...rest
}: ButtonProps) {
  const isOff = disabled || loading
  const ringPx = buttonIconPx(size)

  function press(event: MouseEvent<HTMLButtonElement>) {
    if (isOff) event.preventDefault()
    else onClick?.(event)
  }

  return (
    <button
      type="button"
      {...rest}
      className={classNames(
        styles.button,
        PRESET_STYLES[preset],
        SIZE_STYLES[size],
        active && styles.active,
        cancel && styles.cancel,
        isOff && styles.off,
        loading && !disabled && styles.busy,
        loading && styles.gained,
        block && styles.block,
        iconOnly && styles.iconOnly,
        className,
      )}
      style={{ '--ring': `${ringPx}px`, ...style } as CSSProperties}
      aria-disabled={isOff || undefined}
      aria-busy={loading || undefined}
      aria-pressed={active || undefined}
      onClick={press}
    >
      <span className={classNames(styles.layer, middleClassName)} />
      <span className={classNames(styles.content, innerClassName)} style={innerStyle}>
        {loading && <Spinner size={ringPx} color="currentColor" />}
        {typeof children === 'string' ? <span className={styles.label}>{children}</span> : children}
      </span>
    </button>
  )
}
