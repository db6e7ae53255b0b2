/*
 * Draws loading placeholders shaped like the screens they stand in for. The components hold no
 * state: each wraps its blocks in a `SkeletonBox`, and those that take `className` and `style`
 * hand them to that box. Repeated blocks use their index as key, which is enough because their
 * number and order are fixed.
 */
import { classNames } from '#/ui-kit/classNames'
import { PersonSkeleton, repeat, Skeleton, SkeletonBox, type SkeletonBoxProps } from './Skeleton'
import styles from './Skeleton.module.css'

type ListSkeletonProps = Omit<SkeletonBoxProps, 'children'>
/**
 * `isShowGradient` is turned round on its way down: false becomes `isStill` on the picture blocks.
 */
type GradientSkeletonProps = ListSkeletonProps & { isShowGradient?: boolean }

/**
 * Two columns of four cards. Only the picture follows `isShowGradient`; the three text lines are
 * still in either case. Their widths serve as keys, so they must differ within a card.
 */
export function ChatbotGridSkeleton({ isShowGradient = true, className, style }: GradientSkeletonProps) {
  return (
    <SkeletonBox className={classNames(styles.tight, className)} style={style}>
      <div className={styles.wall}>
        {repeat(2, column => (
          <div key={column} className={styles.column}>
            {repeat(4, card => (
              <div key={card} className={styles.column}>
                <Skeleton shape="picture" height={253} isStill={!isShowGradient} />
                {['60%', '85%', '40%'].map(width => (
                  <Skeleton key={width} width={width} isStill />
                ))}
              </div>
            ))}
          </div>
        ))}
      </div>
    </SkeletonBox>
  )
}

export function FollowListSkeleton({ className, style }: ListSkeletonProps) {
  return (
    <SkeletonBox className={className} style={style}>
      {repeat(10, index => (
        <PersonSkeleton key={index}>
          <Skeleton shape="button" />
        </PersonSkeleton>
      ))}
    </SkeletonBox>
  )
}

export function MessageListSkeleton() {
  return (
    <SkeletonBox>
      {repeat(5, index => (
        <PersonSkeleton key={index} />
      ))}
    </SkeletonBox>
  )
}

const WATERFALL_BLOCK_PX = 197
/**
 * Factors of the block height, one inner list for each column: 1.5 gives 295.5 and 0.8 gives
 * 157.6. The joined list is the column's key, so no two columns may be equal.
 */
const WATERFALL_COLUMNS = [
  [1, 1, 1.3, 1.3],
  [1.5, 0.8, 1.1, 1],
]

export function WaterfallSkeleton({ isShowGradient = true, className, style }: GradientSkeletonProps) {
  return (
    <SkeletonBox className={classNames(styles.tight, className)} style={style}>
      <div className={styles.wall}>
        {WATERFALL_COLUMNS.map(heights => (
          <div key={heights.join()} className={styles.column}>
            {repeat(heights.length, index => (
              <Skeleton
                key={index}
                shape="picture"
                height={WATERFALL_BLOCK_PX * heights[index]}
                isStill={!isShowGradient}
              />
            ))}
          </div>
        ))}
      </div>
    </SkeletonBox>
  )
}

export function SoundPickerSkeleton() {
  return (
    <SkeletonBox>
      {repeat(5, index => (
        <Skeleton key={index} shape="picture" height={56} isStill />
      ))}
    </SkeletonBox>
  )
}

/**
 * Two categories, each a short title line above four tiles.
 */
export function StudioSkeleton({ className, style }: ListSkeletonProps) {
  return (
    <SkeletonBox className={className} style={style}>
      {repeat(2, category => (
        <div key={category} className={styles.column}>
          <Skeleton width="40%" height={14} />
          <div className={styles.tiles}>
            {repeat(4, tile => (
              <Skeleton key={tile} shape="picture" width={96} height={128} />
            ))}
          </div>
        </div>
      ))}
    </SkeletonBox>
  )
}
