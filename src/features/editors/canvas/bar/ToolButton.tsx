import type { ComponentProps } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './bar.module.css'

interface ToolButtonProps extends ComponentProps<'button'> {
  label: string
  icon?: IconName
  /** What opens at once says by itself what it is. */
  hasTip?: boolean
}

/** One tool of the bar: its icon, or whatever shows what it is set to. */
export function ToolButton({ label, icon, hasTip = true, className, children, ...rest }: ToolButtonProps) {
  return (
    <Tooltip content={hasTip && !rest.disabled && label} position="bottom">
      <button type="button" {...rest} aria-label={label} className={classNames(styles.tool, className)}>
        {icon && <SvgIcon icon={icon} size={18} />}
        {children}
      </button>
    </Tooltip>
  )
}
