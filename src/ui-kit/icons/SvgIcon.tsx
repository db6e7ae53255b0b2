import { type ComponentProps, type ReactElement, useId } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { useIconMarkup } from './iconMarkup'
import type { IconName } from './iconNames'
import { paintIcon } from './paintIcon'
import styles from './SvgIcon.module.css'

const SMALL_PX = 16

/** An icon by its name, or an element that is drawn as it is. */
export type IconSource = IconName | ReactElement

export interface SvgIconProps extends Omit<ComponentProps<'span'>, 'children'> {
  icon: IconSource
  /** Side of the square box in px. */
  size?: number
  color?: string
  fillColor?: string
  strokeColor?: string
  /** Lights up the icon's moon: you are here. */
  isLit?: boolean
}

export function SvgIcon(props: SvgIconProps) {
  const { icon, size = 16, color, fillColor, strokeColor, isLit, className, style, ...rest } = props
  const idSuffix = useId().replace(/\W/g, '')
  const markup = useIconMarkup(typeof icon === 'string' ? icon : undefined)
  if (typeof icon !== 'string') return icon

  return (
    <span
      role={rest['aria-label'] ? 'img' : undefined}
      aria-hidden={rest['aria-label'] ? undefined : true}
      {...rest}
      className={classNames(styles.icon, size <= SMALL_PX && styles.small, isLit && styles.lit, className)}
      style={{ width: size, height: size, color, ...style }}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: the markup is one of our own drawings.
      dangerouslySetInnerHTML={{
        __html: markup ? paintIcon(markup, { idSuffix, fillColor, strokeColor }) : '',
      }}
    />
  )
}
