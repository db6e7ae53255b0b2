/*
 * Slides a popup in as a page without a mask, taking only `style` from its options.
 */
import type { PageOptions } from '#/navigation/screenRow'
import styles from './containers.module.css'
import { type PopupContainerProps, PopupFrame } from './PopupFrame'

export function FullPageContainer({ options, ...frame }: PopupContainerProps<PageOptions>) {
  return (
    <PopupFrame {...frame} motion="slideIn" hasMask={false} className={styles.page} style={options?.style} />
  )
}
