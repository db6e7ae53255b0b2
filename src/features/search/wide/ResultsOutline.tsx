import { AppWallSkeleton } from '#/domain/apps/lists/AppWall'
import { TabsOutline } from '#/wide-kit/TabsOutline'
import styles from './ResultsPage.module.css'

/** The page until its code has come. What was found travels meanwhile. */
export const ResultsOutline = () => (
  <div className={styles.page} aria-busy="true">
    <div className={styles.head}>
      <TabsOutline count={2} />
    </div>
    <AppWallSkeleton />
  </div>
)
