/*
 * Draws loading placeholders for whole pages and lists out of the shared skeleton blocks. The
 * components keep no state and depend on their props alone; the outer box takes the caller's
 * `style`. Sizes are fixed here, so a change to a real layout has to be repeated by hand.
 */
import { PersonSkeleton, repeat, Skeleton, SkeletonBox, type SkeletonBoxProps } from './Skeleton'
import styles from './Skeleton.module.css'

type ListSkeletonProps = Omit<SkeletonBoxProps, 'children'>

export function ConversationListSkeleton({ className, style }: ListSkeletonProps) {
  return (
    <SkeletonBox className={className} style={style}>
      {repeat(7, index => (
        <PersonSkeleton key={index} avatar={52} />
      ))}
    </SkeletonBox>
  )
}

/** The search field, a banner, two large tools and the small ones. */
export function ToolPageSkeleton({ style }: ListSkeletonProps) {
  return (
    <SkeletonBox style={style}>
      <Skeleton shape="button" width="74%" height={40} />
      <Skeleton shape="picture" height={150} />
      <div className={styles.row}>
        {repeat(2, index => (
          <Skeleton key={index} shape="picture" height={84} style={{ flexShrink: 1 }} />
        ))}
      </div>
      <div className={styles.wall}>
        {repeat(4, column => (
          <div key={column} className={styles.column} style={{ alignItems: 'center' }}>
            {repeat(4, index =>
              index % 2 ? (
                <Skeleton key={index} width={48} />
              ) : (
                <Skeleton key={index} shape="picture" width={56} height={56} />
              ),
            )}
          </div>
        ))}
      </div>
    </SkeletonBox>
  )
}

/** Somebody, what they are known for, and what they have made. */
export function PersonPageSkeleton({ style }: ListSkeletonProps) {
  // The two heights at the end are also the keys, so they have to differ.
  return (
    <SkeletonBox style={style}>
      <PersonSkeleton avatar={68} />
      <Skeleton shape="picture" height={72} style={{ marginBlockStart: 66 }} />
      <Skeleton width="70%" height={14} style={{ marginBlock: 8 }} />
      <div className={styles.wall}>
        {[190, 240].map(height => (
          <Skeleton key={height} shape="picture" height={height} style={{ flexShrink: 1 }} />
        ))}
      </div>
    </SkeletonBox>
  )
}

/**
 * Each of the two topics has two text lines, then one large picture beside four small ones. The
 * small ones stand in two rows of 100 with a gap of 4, which makes 204, the height of the large
 * one; change these numbers together. `isShowGradient` reaches every block here.
 */
export function TopicListSkeleton({
  isShowGradient = true,
  className,
  style,
}: ListSkeletonProps & { isShowGradient?: boolean }) {
  return (
    <SkeletonBox className={className} style={style}>
      {repeat(2, topic => (
        <div key={topic} className={styles.column}>
          <Skeleton width="45%" height={14} isStill={!isShowGradient} />
          <Skeleton width="70%" isStill={!isShowGradient} />
          <div className={styles.wall}>
            <Skeleton shape="picture" height={204} isStill={!isShowGradient} style={{ width: '50%' }} />
            <div className={styles.grid} style={{ flex: 1, gap: 4, gridTemplateColumns: '1fr 1fr' }}>
              {repeat(4, item => (
                <Skeleton key={item} shape="picture" height={100} isStill={!isShowGradient} />
              ))}
            </div>
          </div>
        </div>
      ))}
    </SkeletonBox>
  )
}
