import type { ReactNode } from 'react'
import type { PostView } from '../model/postResources'
import { PostMasonryFeed, type PostMasonryFeedProps } from './PostMasonryFeed'
import { PostWallCard, type PostWallMode } from './PostWallCard'
import { PostWallSkeleton } from './PostWallSkeleton'
import { postColumns } from './postColumns'

const GAP_PX = 8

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
          location={location === 'profile' ? location : 'post_lists'}
          tools={renderTools?.(card.data)}
        />
      )}
    />
  )
}
