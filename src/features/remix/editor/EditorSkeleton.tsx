import { Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import area from './EditArea.module.css'
import { FlowMark } from './FlowMark'
import styles from './RemixEditor.module.css'
import bar from './TryBar.module.css'

/** The outline of the editor while the app is on its way. */
export const EditorSkeleton = () => (
  <SkeletonBox className={styles.skeleton}>
    <div className={area.area}>
      <Skeleton shape="picture" height={84} />
      <FlowMark />
      <Skeleton shape="picture" height={266} />
      <FlowMark />
      <Skeleton shape="picture" width={156} height={208} />
    </div>
    <div className={bar.bar}>
      <Skeleton shape="button" width="100%" height={48} />
    </div>
  </SkeletonBox>
)
