import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './AppPreview.module.css'
import { PreviewSky } from './PreviewSky'

/** The preview while the app is on its way. */
export const PreviewSkeleton = ({ className = '' }: { className?: string }) => (
  <div className={`${styles.window} ${className}`} aria-busy>
    <PreviewSky moon="hidden" />
    <div className={styles.scroller}>
      <div className={styles.title}>
        <Skeleton width={84} isInText />
      </div>
      <div className={styles.stage}>
        <div className={styles.app}>
          <Skeleton width={120} />
          <Skeleton shape="picture" height={244} width={244} />
          <Skeleton shape="button" width="100%" height={48} />
        </div>
      </div>
    </div>
  </div>
)
