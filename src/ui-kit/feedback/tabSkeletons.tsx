import { PersonSkeleton, repeat, Skeleton, SkeletonBox, type SkeletonBoxProps } from './Skeleton'
import styles from './Skeleton.module.css'

// They travel with the first screen.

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
