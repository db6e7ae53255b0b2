import type { ComponentPropsWithoutRef } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './PictureBadge.module.css'

interface PictureBadgeProps extends ComponentPropsWithoutRef<'button'> {
  size?: number
}

/** A round sign in a corner of a picture; a button as soon as it does something. */
export function PictureBadge({ size = 24, className, style, ...rest }: PictureBadgeProps) {
  const Box = rest.onClick ? 'button' : 'span'
  return (
    <Box
      {...rest}
      type={rest.onClick && 'button'}
      className={classNames(styles.badge, className)}
      style={{ width: size, height: size, ...style }}
    />
  )
}
