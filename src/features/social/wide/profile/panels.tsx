/*
 * Fills the tabs for posts, liked posts and liked apps. Each panel takes a list and its fetch
 * function from the personal store, fetches on mounting if the list is empty, and passes both on
 * to a wall, which calls the same function to load more. Since the lists live in the store, a
 * panel that is mounted again with items there shows them without a fetch of its own.
 */
import { type ReactNode, type RefObject, useEffect } from 'react'
import { AppWall } from '#/domain/apps/lists/AppWall'
import { PostWall } from '#/domain/posts/cards/PostWall'
import { useLikedPosts } from '#/domain/posts/livePosts'
import { usePersonalStore } from '#/features/social/profile/store/usePersonalStore'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { PostTools } from './PostTools'
import { PersonAppCard } from './ProfileAppCard'

export interface PanelProps {
  /** What scrolls the page. */
  scrollRef: RefObject<HTMLElement | null>
}

const emptyView = (type: ErrorViewType): ReactNode => <ErrorView type={type} imageSize="large" />

/** What the person has posted. A new post of one's own stands there at once. */
export function PostsPanel({ scrollRef }: PanelProps) {
  const { list, fetchPost } = usePersonalStore(state => state.posts)

  // The empty dependencies tie this to mounting: a list that is still empty after the reply
  // doesn't set off another request from here.
  useEffect(() => {
    if (list.items.length === 0) void fetchPost()
  }, [])

  return (
    <PostWall
      list={list}
      loadMore={() => void fetchPost()}
      scrollRef={scrollRef}
      location="profile"
      renderTools={post => <PostTools post={post} />}
      Empty={<NoPosts />}
    />
  )
}

/** Only the owner can do something about it. */
function NoPosts() {
  // A visitor gets the plain empty view; the owner gets one with a button that opens the home
  // page.
  const isVisitor = usePersonalStore(state => state.initInfo.isVisitor)
  if (isVisitor) return emptyView(ErrorViewType.POST_EMPTY)
  return (
    <ErrorView
      type={ErrorViewType.Profile_Post_Empty}
      imageSize="large"
      propButtonText={i18n.get('App_Unpublished_Explore')}
      propAction={() => openStack(PopupId.HomePage, {})}
    />
  )
}

/** Whatever loses the owner's heart leaves, and is back if the server refuses that. */
export function LikedPostsPanel({ scrollRef }: PanelProps) {
  const { list, fetchLikePost } = usePersonalStore(state => state.likePost)
  const isVisitor = usePersonalStore(state => state.initInfo.isVisitor)
  // Called for visitors too, since hooks have to run in the same order on each render, but its
  // result is used for the owner alone.
  const liked = useLikedPosts(list.items)

  useEffect(() => {
    if (list.items.length === 0) void fetchLikePost()
  }, [])

  // For the owner only the items are replaced in a copy of the list, so its paging state remains
  // that of the store. A visitor sees the stored list itself.
  return (
    <PostWall
      list={isVisitor ? list : { ...list, items: liked }}
      loadMore={() => void fetchLikePost()}
      scrollRef={scrollRef}
      location="profile"
      staysInList={!isVisitor}
      Empty={emptyView(ErrorViewType.Profile_Like_Empty)}
    />
  )
}

/**
 * The same list serves AppWall as items and as paging state. A card reports its opening through
 * onCardClick, which may be absent.
 */
export function LikedAppsPanel({ scrollRef }: PanelProps) {
  const { list, getLikeApp } = usePersonalStore(state => state.likeApp)

  useEffect(() => {
    if (list.items.length === 0) void getLikeApp()
  }, [])

  return (
    <AppWall
      data={list.items}
      page={list}
      isLoading={list.isLoading}
      isFailed={list.isFailed}
      loadMore={() => void getLikeApp()}
      scrollRef={scrollRef}
      origin="homepage_likedapp"
      renderCard={({ data, width, isFirst, onCardClick }) => (
        <PersonAppCard data={data} width={width} isFirst={isFirst} onOpen={() => onCardClick?.(data)} />
      )}
      Empty={emptyView(ErrorViewType.Profile_Like_Empty)}
    />
  )
}
