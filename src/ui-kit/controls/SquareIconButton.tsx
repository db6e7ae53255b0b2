/*
 * Draws a square button around one icon, with its measures and colours set by props.
 */
import type { ComponentProps, CSSProperties } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { type IconSource, SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './SquareIconButton.module.css'

interface SquareIconButtonProps extends Omit<ComponentProps<'button'>, 'children'> {
  icon: IconSource
  size?: number
  iconSize?: number
  borderRadius?: number
  iconColor?: string
  hoverBgColor?: string
  /**
   * Falls back to `hoverBgColor`, so a changed hover colour carries over to the pressed state.
   */
  activeBgColor?: string
}

export function SquareIconButton({
  icon,
  size = 32,
  iconSize = 20,
  borderRadius = 4,
  iconColor,
  hoverBgColor = 'rgba(242, 244, 247, 1)',
  activeBgColor = hoverBgColor,
  className,
  style,
  ...rest
}: SquareIconButtonProps) {
  // Inline styles can't express hover or press, so the colours travel as custom properties, which
  // `CSSProperties` doesn't know without the cast.
  const colors = { '--hover': hoverBgColor, '--active': activeBgColor } as CSSProperties
  return (
    <button
      type="button"
      {...rest}
      className={classNames(styles.button, className)}
      style={{ width: size, height: size, borderRadius, ...colors, ...style }}
    >
      <SvgIcon icon={icon} size={iconSize} color={iconColor} />
    </button>
  )
}
