import { PopupFrame } from '#/ui-kit/feedback/PopupFrame'
import styles from './DrawerFrame.module.css'
import { type DrawerFrameProps, NarrowDrawer } from './NarrowDrawer'
import { placeOf } from './screenViews'

/** From where each kind of drawer comes. */
const MOTIONS = { sheet: 'rise', side: 'slideIn', dialog: 'fade', foot: 'rise', viewer: 'fade' } as const

/** One goes on seeing the page, and a press on it closes. */
const CLEAR = { background: 'none', backdropFilter: 'none' }

/** What lies over the page, at the place that the screen's row names. */
export function DrawerFrame({ id, ...frame }: DrawerFrameProps) {
  const place = placeOf(id) as keyof typeof MOTIONS | 'narrow'
  return place === 'narrow' ? (
    <NarrowDrawer {...frame} id={id} />
  ) : (
    <PopupFrame
      {...frame}
      motion={MOTIONS[place]}
      closesOn="mask"
      maskStyle={place === 'foot' ? CLEAR : undefined}
      className={styles[place]}
    />
  )
}
