/*
 * Draws the bubble from its props alone and keeps no state. The position and the type pick classes
 * of the same name in the stylesheet, so a new value needs a class there as well. Offsets travel
 * as CSS variables, and mask, picture and price are added only when asked for.
 */
import type { CSSProperties, ReactNode } from 'react'
import { brandResources } from '#/foundation/config/brandResources'
import { classNames } from '#/ui-kit/classNames'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './GuideBubble.module.css'

const CREDIT_ICON_PX = 14

type Side = 'top' | 'left' | 'right' | 'bottom'

interface GuideBubbleProps {
  children?: ReactNode
  /** The corner from which the arrow points. */
  position?: 'leftTop' | 'leftBottom' | 'rightTop' | 'rightBottom'
  withFloat?: boolean
  /** Darkens what lies behind the bubble. */
  withMask?: boolean
  /** A picture or a short video above the text. */
  imageUrl?: string
  /** Moves the arrow. A number means px. */
  arrowOffset?: Partial<Record<Side, number | string>>
  /**
   * "credit" also puts an icon and a fixed 1 after the children; "task" changes nothing but the
   * class.
   */
  type?: 'task' | 'credit'
}

/**
 * A number gets its unit, so 12 becomes "12px" and 0 becomes "0px". A string such as "50%" passes
 * unchanged, and a missing offset stays undefined.
 */
function toLength(offset?: number | string): string | undefined {
  return typeof offset === 'number' ? `${offset}px` : offset
}

/** A speech bubble that points at something new. */
export function GuideBubble({
  children,
  position = 'leftTop',
  withFloat = false,
  withMask = false,
  imageUrl,
  arrowOffset = {},
  type,
}: GuideBubbleProps) {
  // React sets no custom property whose value is undefined, so a side without an offset is left to
  // the stylesheet. The cast is needed because CSSProperties does not know these names.
  const arrow = {
    '--arrow-offset-top': toLength(arrowOffset.top),
    '--arrow-offset-left': toLength(arrowOffset.left),
    '--arrow-offset-right': toLength(arrowOffset.right),
    '--arrow-offset-bottom': toLength(arrowOffset.bottom),
  } as CSSProperties
  return (
    <div className={classNames(styles.box, withFloat && styles.floating)}>
      {withMask && <div className={styles.mask} />}
      <div
        className={classNames(
          styles.bubble,
          styles[position],
          imageUrl && styles.withPicture,
          type && styles[type],
        )}
        style={arrow}
      >
        {imageUrl && (
          <div className={styles.picture}>
            <AutoplayMedia src={imageUrl} alt="" videoParam={{ loop: true }} />
          </div>
        )}
        {children}
        {type === 'credit' && (
          <span className={styles.cost}>
            <BaseImage
              src={brandResources.image.Power_24px}
              alt=""
              style={{ width: CREDIT_ICON_PX, height: CREDIT_ICON_PX }}
            />
            1
          </span>
        )}
      </div>
    </div>
  )
}
