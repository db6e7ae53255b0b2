import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { SvgIcon, type SvgIconProps } from '#/ui-kit/icons/SvgIcon'
import styles from './Tag.module.css'

/** Marks results that were sharpened. */
export function EnhancedTag({ className, style, size = 12, ...rest }: Omit<SvgIconProps, 'icon'>) {
  return (
    <Tooltip content={i18n.get('ResultPage_Enhance_Tooltip')} position="top" triggerProps={{ offset: 4 }}>
      <span className={classNames(styles.mark, className)} style={style}>
        <SvgIcon {...rest} icon="base-enhance" size={size} />
      </span>
    </Tooltip>
  )
}
