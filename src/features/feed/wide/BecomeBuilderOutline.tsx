import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './BecomeBuilderPage.module.css'

const TEXT_WIDTHS = ['82%', '64%']

/** The invitation until its code has come. */
export const BecomeBuilderOutline = () => (
  <div className={styles.page} data-tone="night">
    <InvitationSkeleton />
  </div>
)

/** What others have designed begins with words and pictures as well. */
export const InvitationSkeleton = () => (
  <div className={styles.invitation} aria-busy="true">
    <div>
      <Skeleton width="90%" height={36} isStill />
      <div className={styles.text}>
        {TEXT_WIDTHS.map(width => (
          <Skeleton key={width} width={width} isStill />
        ))}
      </div>
      <Skeleton shape="button" width={148} height={48} isStill />
    </div>
    <div className={styles.pictures}>
      {repeat(3, index => (
        <Skeleton key={index} shape="picture" />
      ))}
    </div>
  </div>
)
