import type { ComponentProps } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './SvgIcon.module.css'

export interface BaseSvgIconProps extends Omit<ComponentProps<'span'>, 'children'> {
  /** Markup that the client brings itself, such as the brand's inline art; never text from outside. */
  iconSvg?: string
  size?: number
  customColor?: string
}

/** Draws SVG markup that is not among the named icons. */
export function BaseSvgIcon({
  iconSvg,
  size = 14,
  customColor,
  className,
  style,
  ...rest
}: BaseSvgIconProps) {
  if (!iconSvg) return null
  const markup = customColor
    ? iconSvg.replace('currentColor', () => customColor.replaceAll('"', '&quot;'))
    : iconSvg
  return (
    <span
      aria-hidden
      {...rest}
      className={classNames('base-svg-icon', styles.icon, className)}
      style={{ width: size, height: size, ...style }}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: the markup is the client's own art.
      dangerouslySetInnerHTML={{ __html: markup }}
    />
  )
}
