import type { ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { Skeleton, SkeletonBox, type SkeletonBoxProps } from './Skeleton'
import styles from './Skeleton.module.css'

type ListSkeletonProps = Omit<SkeletonBoxProps, 'children'>
type GradientSkeletonProps = ListSkeletonProps & { isShowGradient?: boolean }

const repeat = (count: number, render: (index: number) => ReactNode) =>
  Array.from({ length: count }, (_, index) => render(index))

const lines = (...widths: string[]) => widths.map(width => <Skeleton key={width} width={width} />)

const divider = <span className={styles.divider} />

/** An avatar beside a title and a line of text. */
function PersonRow({ avatar = 44, children }: { avatar?: number; children?: ReactNode }) {
  return (
    <div className={styles.row}>
      <Skeleton shape="avatar" width={avatar} height={avatar} />
      <div className={styles.column}>{lines('45%', '75%')}</div>
      {children}
    </div>
  )
}

export function ConversationListSkeleton({ className, style }: ListSkeletonProps) {
  return (
    <SkeletonBox className={className} style={style}>
      {repeat(7, index => (
        <PersonRow key={index} avatar={52} />
      ))}
    </SkeletonBox>
  )
}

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

function PictureGrid({ height, children }: { height: number; children?: ReactNode }) {
  return (
    <SkeletonBox>
      <div className={styles.grid}>
        {repeat(6, index => (
          <div key={index} className={styles.column}>
            <Skeleton shape="picture" height={height} />
            {children}
          </div>
        ))}
      </div>
    </SkeletonBox>
  )
}

export function DressUpListSkeleton() {
  return <PictureGrid height={230} />
}

export function IdPhotoListSkeleton() {
  return <PictureGrid height={210} />
}

export function EmojiListSkeleton() {
  return (
    <PictureGrid height={173}>
      <div inert className={classNames(styles.row, styles.between)}>
        <span className={styles.row} style={{ gap: 4, color: 'var(--theme-color-accent-foreground)' }}>
          <SvgIcon icon="base-heat" size={16} />0
        </span>
        <Button type="secondary" size="small">
          Use
        </Button>
      </div>
    </PictureGrid>
  )
}

export function FilterDetailSkeleton() {
  return (
    <SkeletonBox className={classNames(styles.page, styles.night)}>
      <div className={classNames(styles.row, styles.between)}>
        <Skeleton width="30%" isStill />
        <Skeleton width="12%" isStill />
      </div>
      <Skeleton shape="picture" width={44} height={220} isStill className={styles.side} />
      <div className={styles.column} style={{ flex: 'none' }}>
        <Skeleton width="45%" isStill />
        <Skeleton width="65%" isStill />
        <Skeleton shape="button" width="100%" height={48} isStill />
      </div>
    </SkeletonBox>
  )
}

export function FollowListSkeleton({ className, style }: ListSkeletonProps) {
  return (
    <SkeletonBox className={className} style={style}>
      {repeat(10, index => (
        <PersonRow key={index}>
          <Skeleton shape="button" />
        </PersonRow>
      ))}
    </SkeletonBox>
  )
}

/** A person with two facts at the start, two icons at the end. */
const detailHeader = (
  <div className={styles.row}>
    <Skeleton shape="avatar" width={36} height={36} />
    <div className={styles.column}>{lines('50%', '30%')}</div>
    <Skeleton width={24} height={24} />
    <Skeleton width={24} height={24} />
  </div>
)

const bottomBar = (
  <div className={classNames(styles.row, styles.bar)}>
    <Skeleton shape="button" width={96} height={48} />
    <Skeleton shape="button" height={48} style={{ flex: 1 }} />
  </div>
)

export function LabelSkeleton() {
  return <Skeleton shape="button" height={32} />
}

export function MessageListSkeleton() {
  return (
    <SkeletonBox>
      {repeat(5, index => (
        <PersonRow key={index} />
      ))}
    </SkeletonBox>
  )
}

export function PostDetailSkeleton() {
  return (
    <SkeletonBox className={styles.page}>
      {detailHeader}
      <Skeleton shape="picture" height={360} />
      <div className={styles.column} style={{ flex: 'none' }}>
        {lines('55%', '95%', '70%')}
      </div>
      {divider}
      <div className={styles.row}>
        <Skeleton shape="avatar" width={36} height={36} />
        <Skeleton shape="button" height={40} style={{ flex: 1 }} />
      </div>
      {bottomBar}
    </SkeletonBox>
  )
}

const WATERFALL_BLOCK_PX = 197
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

export function TopicListSkeleton({ isShowGradient = true, className, style }: GradientSkeletonProps) {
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
