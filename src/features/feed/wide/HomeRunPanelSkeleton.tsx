import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './HomeRunPanel.module.css'

/** The panel while its apps are on their way. */
export const HomeRunPanelSkeleton = () => (
  <section className={styles.panel} aria-busy="true">
    <div className={styles.side}>
      <div className={styles.bar}>
        <Skeleton width={220} height={16} isStill />
      </div>
      <Skeleton shape="picture" className={styles.pairs} />
    </div>
    <div className={styles.form}>
      <div className={styles.outline}>
        <Skeleton width="30%" height={10} isStill />
        <Skeleton shape="picture" width={96} height={96} isStill />
        <Skeleton width="40%" height={10} isStill />
        <Skeleton shape="picture" height={72} isStill />
      </div>
      <Skeleton shape="button" width="100%" height={48} isStill />
    </div>
  </section>
)
