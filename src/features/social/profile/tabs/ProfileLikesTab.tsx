/*
 * Shows what a person likes as two feeds, apps and posts, with chips to switch between them. Which
 * one shows is kept in the store, since the tab table needs it to find and reload the right list.
 * A feed is mounted when first needed and then only hidden, so each asks for its first page on
 * mounting and for more only while it is in view.
 */
import { useEffect, useState } from 'react'
import { FeedAppCard } from '#/domain/apps/cards/FeedAppCard'
import { AppMasonryFeed } from '#/domain/apps/lists/AppMasonryFeed'
import { PostMasonryFeed } from '#/domain/posts/cards/PostMasonryFeed'
import { i18n } from '#/foundation/i18n/i18n'
import { Chip } from '#/ui-kit/controls/Chip'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { usePersonalStore } from '../store/usePersonalStore'
import styles from './choiceBar.module.css'
import type { ProfileTabViewProps } from './ProfileTabViewProps'

/** What the person likes: apps, and beside them posts. */
export function ProfileLikesTab({ isOpen, scrollRef }: ProfileTabViewProps) {
  const store = usePersonalStore()
  const showsPosts = usePersonalStore(state => state.showsLikedPosts)
  // Only the feed that shows at the start is mounted: a profile opened at favorite-post begins
  // with the posts and asks for no apps yet.
  const [isMounted, setIsMounted] = useState({ apps: !showsPosts, posts: showsPosts })

  function choose(showsLikedPosts: boolean) {
    // A mounted feed stays mounted. Starting from the apps, choosing posts makes both true;
    // starting from the posts, choosing apps does the same.
    setIsMounted({ apps: true, posts: isMounted.posts || showsLikedPosts })
    store.setState({ showsLikedPosts })
  }

  // Needed after each switch, as both feeds hang on the one scroller and changing hidden does not
  // scroll it.
  useEffect(() => {
    // A list that was hidden does not know yet what can be seen of it.
    scrollRef.current?.dispatchEvent(new Event('scroll'))
  }, [showsPosts])

  return (
    <>
      <div className={styles.bar}>
        <Chip selected={!showsPosts} onClick={() => choose(false)}>
          {i18n.get('Tab_Creator_Action')}
        </Chip>
        <Chip selected={showsPosts} onClick={() => choose(true)}>
          {i18n.get('Profile_Posts_Text')}
        </Chip>
      </div>
      <div hidden={showsPosts}>
        {isMounted.apps && <LikedApps isOpen={isOpen && !showsPosts} scrollRef={scrollRef} />}
      </div>
      <div hidden={!showsPosts}>
        {isMounted.posts && <LikedPosts isOpen={isOpen && showsPosts} scrollRef={scrollRef} />}
      </div>
    </>
  )
}

/**
 * The owner's cards carry staysInList. For a like event with that mark followProfileEvents asks
 * for no update, so an app whose heart was just taken away can stay in view.
 */
function LikedApps({ isOpen, scrollRef }: ProfileTabViewProps) {
  const { list, getLikeApp } = usePersonalStore(state => state.likeApp)
  const isVisitor = usePersonalStore(state => state.initInfo.isVisitor)

  // Loads only into an empty list, so mounting again over a filled one does not bring an extra
  // page.
  useEffect(() => {
    if (list.items.length === 0) void getLikeApp()
  }, [])

  return (
    <AppMasonryFeed
      data={list.items}
      page={list}
      isLoading={list.isLoading}
      isFailed={list.isFailed}
      loadMore={() => isOpen && void getLikeApp()}
      scrollRef={scrollRef}
      renderCard={card => <FeedAppCard {...card} staysInList={!isVisitor} isVisitor={isVisitor} />}
      origin="profile"
      // It reports that it was shown, and this list is made before its tab opens.
      Empty={isOpen && <ErrorView type={ErrorViewType.Profile_Like_Empty} imageSize="large" />}
    />
  )
}

/**
 * Works as LikedApps does, over the likePost list, and marks the owner's feed with staysInList in
 * the same way.
 */
function LikedPosts({ isOpen, scrollRef }: ProfileTabViewProps) {
  const { list, fetchLikePost } = usePersonalStore(state => state.likePost)
  const isVisitor = usePersonalStore(state => state.initInfo.isVisitor)

  useEffect(() => {
    // Without an argument fetchLikePost loads on from where the list stands, which for an empty
    // list is its beginning.
    if (list.items.length === 0) void fetchLikePost()
  }, [])

  return (
    <PostMasonryFeed
      list={list}
      loadMore={() => isOpen && void fetchLikePost()}
      scrollRef={scrollRef}
      location="profile"
      staysInList={!isVisitor}
      Empty={isOpen && <ErrorView type={ErrorViewType.Profile_Like_Empty} imageSize="large" />}
    />
  )
}
