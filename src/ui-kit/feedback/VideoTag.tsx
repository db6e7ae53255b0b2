/*
 * Draws a video icon in a styled span; `icon` follows the spread props, so a caller can't swap it.
 */
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon, type SvgIconProps } from '#/ui-kit/icons/SvgIcon'
import styles from './Tag.module.css'

/** Marks what moves. */
export function VideoTag({ className, style, size = 12, ...rest }: Omit<SvgIconProps, 'icon'>) {
  return (
    <span className={classNames(styles.mark, className)} style={style}>
      <SvgIcon {...rest} icon="video" size={size} />
    </span>
  )
}
