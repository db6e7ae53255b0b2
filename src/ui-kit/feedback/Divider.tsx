/*
 * Draws a horizontal rule with a style from the skeletons' stylesheet.
 */
import styles from './Skeleton.module.css'

export function Divider() {
  return <hr className={styles.divider} />
}
