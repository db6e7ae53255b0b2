/*
 * Draws a bubble whose arrow is a separate element, placed by a class named after the position and
 * sized by CSS variables. Hearts come before the bubble when the type asks for them. The floating
 * class is borrowed from the stylesheet of GuideBubble, so a change there reaches this bubble too.
 */
import type { CSSProperties, ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import guide from './GuideBubble.module.css'
import styles from './PictureBubble.module.css'

interface PictureBubbleProps {
  children?: ReactNode
  /** Where the arrow stands. */
  position?: 'bottomLeft' | 'bottomRight' | 'topLeft' | 'topRight' | 'rightCenter' | 'leftCenter'
  /** "videoLike" has hearts above the words. */
  type?: 'default' | 'videoLike'
  /** px, as the two below. */
  arrowSize?: number
  arrowOffset?: number
  arrowRadius?: number
  withFloat?: boolean
  className?: string
}

/** A bubble with an arrow of any size on any side. */
export function PictureBubble({
  children,
  position = 'bottomLeft',
  type = 'default',
  arrowSize = 8,
  arrowOffset = 24,
  arrowRadius = 4,
  withFloat = false,
  className,
}: PictureBubbleProps) {
  // These are set on the arrow itself, and custom properties are inherited only downwards: rules
  // for the bubble or the box cannot read them. With the defaults they are 8px, 24px and 4px.
  const arrow = {
    '--arrow-size': `${arrowSize}px`,
    '--arrow-offset': `${arrowOffset}px`,
    '--arrow-radius': `${arrowRadius}px`,
  } as CSSProperties
  return (
    <div className={classNames(styles.box, withFloat && guide.floating, className)}>
      {type === 'videoLike' && (
        <div className={styles.hearts}>
          <SvgIcon icon="base-heart-fill" size={32} />
          <SvgIcon icon="base-heart-fill" size={18} className={styles.small} />
        </div>
      )}
      <div className={classNames(styles.bubble, type === 'videoLike' && styles.videoLike)}>
        {children}
        <span className={classNames(styles.arrow, styles[position])} style={arrow} />
      </div>
    </div>
  )
}
