import { PersonSkeleton, repeat, Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'

const ROWS = 8

/** A list of people, or of what they did, in a narrow drawer: below its title and tabs. */
export const PeopleOutline = () => (
  <>
    <div style={{ display: 'grid', gap: 30, paddingBlock: '20px 12px', paddingInline: '48px 16px' }}>
      <Skeleton width={110} height={12} isStill />
      <Skeleton width={260} height={10} isStill />
    </div>
    <SkeletonBox>
      {repeat(ROWS, index => (
        <PersonSkeleton key={index} />
      ))}
    </SkeletonBox>
  </>
)
