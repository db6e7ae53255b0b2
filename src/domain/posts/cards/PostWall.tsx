import type { ReactNode } from 'react'
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import type { PostView } from '../model/postResources'
import { PostMasonryFeed, type PostMasonryFeedProps } from './PostMasonryFeed'
import styles from './PostWall.module.css'
import { PostWallCard, type PostWallMode } from './PostWallCard'
import { postColumns } from './postColumns'

const GAP_PX = 8
const MOST_COLUMNS = postColumns(Number.POSITIVE_INFINITY)

interface PostWallProps
  extends Omit<PostMasonryFeedProps, 'renderCard' | 'columns' | 'gap' | 'Skeleton' | 'hideTopic'> {
  mode?: PostWallMode
  /** Where the visit of a post began, as its event names it. */
  visitOrigin?: string
  /** What can be done with a post, in the corner of its picture while somebody rests there. */
  renderTools?: (post: PostView) => ReactNode
}

/** An endless wall of posts in a wide window. */
export function PostWall({
  mode = 'result',
  visitOrigin = 'post_list',
  renderTools,
  location = 'discover',
  ...feed
}: PostWallProps) {
  return (
    <PostMasonryFeed
      {...feed}
      location={location}
      columns={postColumns}
      gap={GAP_PX}
      Skeleton={<PostWallSkeleton />}
      renderCard={card => (
        <PostWallCard
          {...card}
          mode={mode}
          visitOrigin={visitOrigin}
          neighbours={feed.list.items}
          staysInList={feed.staysInList}
          tools={renderTools?.(card.data)}
        />
      )}
    />
  )
}

/** Heights of the pictures in px. */
const HEIGHTS = [
  [300, 240],
  [230, 320],
  [340, 220],
]

/** Pictures on their way. */
export const PostWallSkeleton = () => (
  <div className={styles.room} aria-busy="true">
    <div className={styles.wall}>
      {repeat(MOST_COLUMNS, column => (
        <div key={column} className={styles.column}>
          {HEIGHTS[column % HEIGHTS.length].map(height => (
            <div key={height}>
              <Skeleton shape="picture" height={height} className={styles.picture} />
              <Skeleton width="70%" height={9} isStill className={styles.line} />
              <Skeleton width="45%" height={9} isStill className={styles.line} />
            </div>
          ))}
        </div>
      ))}
    </div>
  </div>
)
