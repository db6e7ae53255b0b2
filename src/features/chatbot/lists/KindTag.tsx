import { classNames } from '#/ui-kit/classNames'
import styles from './KindTag.module.css'

/** What a character is: a host, a traveller. */
export function KindTag({ kind, isOnPicture = false }: { kind: string; isOnPicture?: boolean }) {
  if (!kind) return null
  return <span className={classNames(styles.tag, isOnPicture && styles.onPicture)}>{kind}</span>
}
