import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'

const COVER_PX = 160
const HEIGHTS_PX = [190, 230, 230, 190]

/** A topic in a narrow drawer: its cover, and what people posted below it. */
export const TopicOutline = () => (
  <div aria-busy="true">
    <div style={{ height: COVER_PX, background: 'var(--night-1)' }} />
    <div style={{ padding: '18px 16px 22px' }}>
      <Skeleton width={120} height={12} isStill />
    </div>
    <div style={{ display: 'grid', gridTemplateColumns: '1fr 1fr', gap: 6, paddingInline: 8 }}>
      {repeat(HEIGHTS_PX.length, index => (
        <Skeleton key={index} shape="picture" height={HEIGHTS_PX[index]} />
      ))}
    </div>
  </div>
)
