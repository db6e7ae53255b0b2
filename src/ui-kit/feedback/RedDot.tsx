import { classNames } from '#/ui-kit/classNames'
import styles from './RedDot.module.css'

/** Says that there is something new. The class puts it into its corner. */
export function RedDot({ className }: { className: string }) {
  return <span className={classNames(styles.dot, className)} />
}
