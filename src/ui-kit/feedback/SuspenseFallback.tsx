import { classNames } from '#/ui-kit/classNames'
import { Header } from '#/ui-kit/controls/Header'
import { Spinner } from './Spinner'
import styles from './SuspenseFallback.module.css'

interface SuspenseFallbackProps {
  /** Stands in a popup, which has a ground of its own. */
  transparent?: boolean
  /** Of a whole page: nobody is held there. */
  onBack?: () => void
}

/** Holds the place of a screen whose code is on its way. */
export function SuspenseFallback({ transparent = false, onBack }: SuspenseFallbackProps) {
  return (
    <div className={classNames(styles.box, transparent && styles.transparent, onBack && styles.page)}>
      {onBack && <Header onBack={onBack} className={styles.header} />}
      <Spinner color="var(--theme-color-ring)" />
    </div>
  )
}
