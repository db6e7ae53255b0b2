import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react'
import { useStore } from 'zustand'
import { PostMasonryFeed } from '#/domain/posts/cards/PostMasonryFeed'
import type { PostView } from '#/domain/posts/model/postResources'
import type { Id } from '#/foundation/api/records/common'
import { createTopicPosts, type TopicSortType } from './createTopicPosts'

interface TopicPostListProps {
  topicId: Id
  sortType: TopicSortType
  /** The list shows. A hidden one loads nothing. */
  isOpen: boolean
  scrollRef: RefObject<HTMLElement | null>
  onLoad: (posts: readonly PostView[]) => void
}

/** A topic's posts in one order. */
export function TopicPostList({ topicId, sortType, isOpen, scrollRef, onLoad }: TopicPostListProps) {
  const [store] = useState(() => createTopicPosts(topicId, sortType))
  const { list, loadMore } = useStore(store)
  const tell = useEffectEvent(onLoad)

  useEffect(() => void loadMore(), [loadMore])
  useEffect(() => tell(list.items), [list.items])
  // A list that was hidden does not know yet what can be seen of it.
  useLayoutEffect(() => {
    if (isOpen) scrollRef.current?.dispatchEvent(new Event('scroll'))
  }, [isOpen, scrollRef])

  return (
    <PostMasonryFeed
      list={list}
      loadMore={() => isOpen && void loadMore()}
      scrollRef={scrollRef}
      location="topic_detail"
      hideTopic
    />
  )
}
