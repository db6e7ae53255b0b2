import { useEffect } from 'react'
import { PostMasonryFeed } from '#/domain/posts/cards/PostMasonryFeed'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { usePersonalStore } from '../store/usePersonalStore'
import type { ProfileTabViewProps } from './ProfileTabViewProps'

/** What the owner has posted. A new post stands there at once. */
export function ProfilePostsTab({ isOpen, scrollRef }: ProfileTabViewProps) {
  const { list, fetchPost } = usePersonalStore(state => state.posts)

  useEffect(() => {
    if (list.items.length === 0) void fetchPost()
  }, [])

  return (
    <PostMasonryFeed
      list={list}
      loadMore={() => isOpen && void fetchPost()}
      scrollRef={scrollRef}
      location="profile"
      // It reports that it was shown, and this list is made before its tab opens.
      Empty={isOpen && <ErrorView type={ErrorViewType.Profile_Post_Empty} imageSize="large" />}
    />
  )
}
