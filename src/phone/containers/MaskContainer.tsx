/*
 * Fades a popup in over a mask, centred on request, with separate styles for mask and content.
 */
import type { MaskOptions } from '#/navigation/screenRow'
import { classNames } from '#/ui-kit/classNames'
import styles from './containers.module.css'
import { type PopupContainerProps, PopupFrame } from './PopupFrame'
import { stopContextMenu } from './stopContextMenu'

export function MaskContainer({ options = {}, ...frame }: PopupContainerProps<MaskOptions>) {
  const { center, disableMaskClose, maskStyle, contentStyle } = options
  // Closing is bound to `box` here, not to `mask` as for sheets and drawers; `disableMaskClose`
  // passes no such trigger at all.
  return (
    <PopupFrame
      {...frame}
      motion="fade"
      closesOn={disableMaskClose ? undefined : 'box'}
      maskStyle={maskStyle}
      className={classNames(styles.box, center && styles.center)}
      style={contentStyle}
      onContextMenu={stopContextMenu}
    />
  )
}
