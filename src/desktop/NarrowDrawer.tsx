/*
 * Picks one of three `PopupFrame` forms for a drawer by looking up its `id` in `PHONE_VIEWS`.
 * Centred masks become a small box, bottom sheets of automatic height a sheet, and everything else
 * a column with a close button beside it. The content is told the width of 430 in each case.
 */
import type { CSSProperties, ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import type { PopupId } from '#/foundation/popupIds'
import { ScreenWidthProvider } from '#/foundation/util/layoutContexts'
import type { ScreenId } from '#/navigation/ScreenParams'
import { PHONE_VIEWS } from '#/start/phoneViews'
import { PopupFrame } from '#/ui-kit/feedback/PopupFrame'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './NarrowDrawer.module.css'

/** As the styles have it. */
const WIDTH_PX = 430

export interface DrawerFrameProps {
  id: PopupId
  isPopupVisible: boolean
  isResting: boolean
  handleClose: () => void
  onClose?: () => void
  children: ReactNode
}

/** Of all the phone's containers. */
interface Placement {
  container: string
  options?: {
    autoHeight?: boolean
    center?: boolean
    disableMaskClose?: boolean
    maskStyle?: CSSProperties
    contentStyle?: CSSProperties
    style?: CSSProperties
  }
}

/** A screen of the phone in a wide window: what fills a phone in a column at the end, small sheets in the middle. */
export function NarrowDrawer({ id, children, ...rest }: DrawerFrameProps) {
  const frame = { ...rest, children: <ScreenWidthProvider value={WIDTH_PX}>{children}</ScreenWidthProvider> }
  // An id without a row counts as `fullPage`, which matches neither special case below and so ends
  // up as the column.
  const { container, options = {} }: Placement = PHONE_VIEWS[id as ScreenId] ?? {
    container: 'fullPage',
  }
  const { autoHeight, center, disableMaskClose, maskStyle, contentStyle, style } = options

  // Both conditions are needed: a `mask` without `center` falls through to the column. With
  // `disableMaskClose` no `closesOn` is passed.
  if (container === 'mask' && center) {
    return (
      <PopupFrame
        {...frame}
        motion="fade"
        closesOn={disableMaskClose ? undefined : 'box'}
        maskStyle={maskStyle}
        className={styles.question}
        style={contentStyle}
      />
    )
  }
  if (container === 'bottomSheet' && autoHeight)
    return <PopupFrame {...frame} motion="fade" closesOn="mask" className={styles.sheet} style={style} />

  // The column takes only the background from `maskStyle` and wears it itself. `style` is spread
  // after it, so a background given there wins.
  const background = container === 'blurMask' ? 'var(--night)' : maskStyle?.background
  return (
    <PopupFrame
      {...frame}
      motion="slideIn"
      closesOn="mask"
      className={styles.column}
      style={{ background, ...style } as CSSProperties}
      beside={
        <button
          type="button"
          className={styles.close}
          aria-label={i18n.get('Common_Close_Action')}
          onClick={frame.handleClose}
        >
          <SvgIcon icon="base-close" size={20} />
        </button>
      }
    />
  )
}
