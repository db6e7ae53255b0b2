/*
 * Puts an icon before the label of a Button that is small unless told otherwise; every other
 * Button prop is passed on, and the caller's class name joins color_button instead of replacing
 * it.
 */
import type { ReactElement } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { type IconSource, SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { Button, type ButtonProps } from './Button'

export interface ColorButtonProps extends ButtonProps {
  icon?: IconSource | ReactElement
  iconSize?: number
  iconClassName?: string
}

/** A small coloured button with an icon before its label. */
export function ColorButton({
  icon,
  iconSize = 16,
  iconClassName,
  size = 'small',
  className,
  children,
  ...rest
}: ColorButtonProps) {
  return (
    <Button {...rest} size={size} className={classNames('color_button', className)}>
      {icon && <SvgIcon icon={icon} size={iconSize} className={iconClassName} />}
      {children}
    </Button>
  )
}
