/*
 * Sets a heart beside its number of likes and leaves the drawing of each to its own component.
 */
import { CompactNumber } from './CompactNumber'
import styles from './LikeCount.module.css'
import { LikeHeart } from './LikeHeart'

export interface LikeCountProps {
  isLiked: boolean
  number?: number
  size?: number
  color?: string
  /** Class names of the count. */
  numberStyle?: string
  /**
   * Without it a zero is passed on as undefined, which leaves the count empty.
   */
  show0?: boolean
}

export function LikeCount({ isLiked, number, size, color, numberStyle, show0 = false }: LikeCountProps) {
  return (
    <span className={styles.box}>
      <LikeHeart isLiked={isLiked} size={size} color={color} />
      <CompactNumber num={number === 0 && !show0 ? undefined : number} className={numberStyle} />
    </span>
  )
}
