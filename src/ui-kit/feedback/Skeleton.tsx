import type { CSSProperties, ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './Skeleton.module.css'

interface SkeletonProps {
  /** Lines stand for text and are drawn half as high as it. */
  shape?: 'line' | 'picture' | 'avatar' | 'button'
  width?: number | string
  height?: number | string
  /** A still block, without the passing light. */
  isStill?: boolean
  /** In a line as high as its words will be. */
  isInText?: boolean
  className?: string
  style?: CSSProperties
}

/** One grey block of a layout that is on its way. */
export function Skeleton({
  shape = 'line',
  width,
  height,
  isStill = false,
  isInText = false,
  className,
  style,
}: SkeletonProps) {
  return (
    <span
      aria-hidden
      className={classNames(
        styles[shape],
        isStill ? styles.still : 'common_skeleton_gradient',
        isInText && styles.inText,
        className,
      )}
      style={{ width, height, ...style }}
    />
  )
}

export interface SkeletonBoxProps {
  children?: ReactNode
  className?: string
  style?: CSSProperties
}

/** The frame of a screen's skeleton; tells screen readers that the screen is busy. */
export function SkeletonBox({ children, className, style }: SkeletonBoxProps) {
  return (
    <div aria-busy="true" className={classNames(styles.box, className)} style={style}>
      {children}
    </div>
  )
}

export const repeat = (count: number, render: (index: number) => ReactNode) =>
  Array.from({ length: count }, (_, index) => render(index))

/** An avatar beside a title and a line of text. */
export function PersonSkeleton({ avatar = 44, children }: { avatar?: number; children?: ReactNode }) {
  return (
    <div className={styles.row}>
      <Skeleton shape="avatar" width={avatar} height={avatar} />
      <div className={styles.column}>
        <Skeleton width="45%" />
        <Skeleton width="75%" />
      </div>
      {children}
    </div>
  )
}
