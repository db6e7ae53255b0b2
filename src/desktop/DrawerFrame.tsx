import { PopupFrame } from '#/ui-kit/feedback/PopupFrame'
import styles from './DrawerFrame.module.css'
import { type DrawerFrameProps, NarrowDrawer } from './NarrowDrawer'
import { placeOf } from './screenViews'

/** From where each kind of drawer comes. */
const MOTIONS = { sheet: 'rise', side: 'slideIn', dialog: 'fade', viewer: 'fade' } as const

/** What lies over the page, at the place that the screen's row names. */
export function DrawerFrame({ id, ...frame }: DrawerFrameProps) {
  const place = placeOf(id) as keyof typeof MOTIONS | 'narrow'
  return place === 'narrow' ? (
    <NarrowDrawer {...frame} id={id} />
  ) : (
    <PopupFrame {...frame} motion={MOTIONS[place]} closesOn="mask" className={styles[place]} />
  )
}
