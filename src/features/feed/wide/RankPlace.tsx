import { classNames } from '#/ui-kit/classNames'
import styles from './RankPlace.module.css'

const MEDALS = [styles.gold, styles.silver, styles.copper]

/** A place in a ranking, from 1. The first three shine. */
export const RankPlace = ({ rank, isLarge }: { rank: number; isLarge?: boolean }) => (
  <span className={classNames(styles.place, MEDALS[rank - 1], isLarge && styles.large)}>{rank}</span>
)
