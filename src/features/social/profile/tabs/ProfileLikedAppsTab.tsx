/*
 * Shows the apps that a person likes as a feed over the store's likeApp list. The first page is
 * asked for on mount, later ones only while the tab is open. Cards get a different likedFrom for a
 * visitor than for the owner.
 */
import { useEffect } from 'react'
import { FeedAppCard } from '#/domain/apps/cards/FeedAppCard'
import { AppMasonryFeed } from '#/domain/apps/lists/AppMasonryFeed'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { usePersonalStore } from '../store/usePersonalStore'
import type { ProfileTabViewProps } from './ProfileTabViewProps'

/** The apps that the person likes. */
export function ProfileLikedAppsTab({ isOpen, scrollRef }: ProfileTabViewProps) {
  const { list, getLikeApp } = usePersonalStore(state => state.likeApp)
  const isVisitor = usePersonalStore(state => state.initInfo.isVisitor)

  // Items kept in the store from an earlier mount are shown again without a request; an empty list
  // is asked for anew.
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
      renderCard={card => (
        <FeedAppCard {...card} likedFrom={isVisitor ? 'visitorLikeApp' : 'likeApp'} isVisitor={isVisitor} />
      )}
      origin="profile"
      // It reports that it was shown, and this list is made before its tab opens.
      Empty={isOpen && <ErrorView type={ErrorViewType.Profile_Like_Empty} imageSize="large" />}
    />
  )
}
