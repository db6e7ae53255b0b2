import { classNames } from '#/ui-kit/classNames'
import { Spinner } from './Spinner'
import styles from './SuspenseFallback.module.css'

/** Holds the place of a screen whose code is on its way. */
export function SuspenseFallback({ transparent = false }: { transparent?: boolean }) {
  return (
    <div className={classNames(styles.box, transparent && styles.transparent)}>
      <Spinner color="var(--theme-color-ring)" />
    </div>
  )
}
