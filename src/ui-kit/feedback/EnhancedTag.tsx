/*
 * Shows a small icon with a bubble tip that explains it. `className` and `style` go to the span
 * around the icon, the remaining props to the icon itself.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { BubbleTip } from '#/ui-kit/controls/BubbleTip'
import { SvgIcon, type SvgIconProps } from '#/ui-kit/icons/SvgIcon'
import styles from './Tag.module.css'

/** Marks results that were sharpened. */
export function EnhancedTag({ className, style, size = 12, ...rest }: Omit<SvgIconProps, 'icon'>) {
  // One text serves as tip and as the icon's label, so screen readers get the same words.
  const text = i18n.get('ResultPage_Enhance_Tooltip')
  return (
    <BubbleTip content={text}>
      <span className={classNames(styles.mark, className)} style={style}>
        <SvgIcon {...rest} icon="base-enhance" aria-label={text} size={size} />
      </span>
    </BubbleTip>
  )
}
