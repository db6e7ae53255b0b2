import { PopupId } from '#/foundation/popupIds'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { ClosePage } from '#/wide-kit/ClosePage'
import head from './AppHead.module.css'
import styles from './AppPage.module.css'

/** The page while its app is on its way. One can leave from the first moment on. */
export const AppPageOutline = () => (
  <div className={styles.page} aria-busy="true">
    <div className={head.head}>
      <div className={head.facts}>
        <Skeleton width={260} height={16} />
        <Skeleton width={140} />
      </div>
      <ClosePage id={PopupId.AppDetailPage} className={head.close} />
    </div>
    <div className={styles.columns}>
      <Skeleton shape="picture" className={styles.sample} />
      <div className={styles.coming}>
        <Skeleton width="30%" />
        <Skeleton shape="picture" width={180} height={180} />
        <Skeleton width="40%" />
        <Skeleton shape="picture" height={72} />
        <Skeleton shape="button" width={196} height={48} />
      </div>
    </div>
  </div>
)
