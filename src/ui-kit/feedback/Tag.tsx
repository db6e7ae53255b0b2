/*
 * Small marks laid over or beside other content: a word, a video icon and a membership icon. The
 * two icon marks put class and style on the outer span and hand the remaining props to the icon.
 */
import type { ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { type IconSource, SvgIcon, type SvgIconProps } from '#/ui-kit/icons/SvgIcon'
import styles from './Tag.module.css'

/** A small word in moonlight: new, here or yours. */
export function Tag({ children, className }: { children: ReactNode; className?: string }) {
  return <span className={classNames(styles.tag, className)}>{children}</span>
}

/** Marks what moves. */
export function VideoTag({ className, style, size = 12, ...rest }: Omit<SvgIconProps, 'icon'>) {
  // `icon` comes after the spread, so the remaining props can't replace it.
  return (
    <span className={classNames(styles.mark, className)} style={style}>
      <SvgIcon {...rest} icon="video" size={size} />
    </span>
  )
}

interface VipTagProps extends Omit<SvgIconProps, 'icon'> {
  vipTag?: unknown
  /**
   * Only 'card' changes the look.
   */
  type?: string
  icon?: IconSource
}

/** The crown on what only members may use. */
export function VipTag({
  vipTag,
  type,
  icon = 'base-member-fill',
  size = 16,
  className,
  style,
  ...rest
}: VipTagProps) {
  // Judged by truthiness: 0 and '' draw nothing, but the string '0' does.
  if (!vipTag) return null
  return (
    <span
      className={classNames(styles.mark, styles.vip, type === 'card' && styles.card, className)}
      style={style}
    >
      <SvgIcon {...rest} icon={icon} size={size} />
    </span>
  )
}
