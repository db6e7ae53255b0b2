/*
 * Shows the liked apps of the current user, or recommendations while there are none. LikeTab
 * decides by the login what to show, and LikedApps creates a store for its user, loads the first
 * page and draws both lists in one scrolling pane. A pull, and the reload given to useFreshList,
 * go through the store's refresh, which also sees to the recommendations.
 */
import { useEffect, useRef, useState } from 'react'
import { useStore } from 'zustand'
import { useGuestLoginPending } from '#/account/isGuestComing'
import { useUserStore } from '#/account/useUserStore'
import { FeedAppCard } from '#/domain/apps/cards/FeedAppCard'
import { AppMasonryFeed } from '#/domain/apps/lists/AppMasonryFeed'
import { FeedSkeleton } from '#/domain/apps/lists/FeedSkeleton'
import type { UserId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { requestCache } from '#/foundation/net/requestCache'
import { PageKey } from '#/foundation/pageKeys'
import { Toast } from '#/foundation/util/Toast'
import { usePageUrlSync } from '#/phone-kit/tabs/pageHooks'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import pageStyles from '../discover/DiscoverPage.module.css'
import type { DiscoverTabViewProps } from '../discover/DiscoverTabViewProps'
import { FeedPane } from '../discover/FeedPane'
import { useFreshList } from '../discover/useFreshList'
import { createLikedApps } from './createLikedApps'
import { LikeRecommendList } from './LikeRecommendList'

/** The apps that the user likes. The next user gets a list of their own. */
export function LikeTab(props: DiscoverTabViewProps) {
  const userId = useUserStore(({ userState }) => userState.userId)
  const isPending = useGuestLoginPending()
  usePageUrlSync(PageKey.Like, () => '/like')
  // The key makes React mount LikedApps anew for another user. Without it the store of the
  // previous user would stay, since it is created only on mount.
  if (userId) return <LikedApps key={userId} userId={userId} {...props} />
  // While a guest login is under way there is no user id yet, so the skeleton stands in for the
  // message that there are no likes.
  return isPending ? <FeedSkeleton /> : <NoLikes openExplore={props.openExplore} />
}

/**
 * With openExplore this is an invitation with a large picture and a button; without it, just the
 * message.
 */
function NoLikes({ openExplore }: { openExplore?: () => void }) {
  return (
    <ErrorView
      type={ErrorViewType.Discover_Like_Empty}
      imageSize={openExplore && 'large'}
      emptyClassName={openExplore && pageStyles.invitation}
      propButtonText={openExplore && i18n.get('Discover_Likes_Empty_ButtonText')}
      propAction={openExplore}
    />
  )
}

function LikedApps({ userId, isOpen, step, openExplore }: DiscoverTabViewProps & { userId: UserId }) {
  // The function form creates the store on the first render only; a plain call would build one on
  // each render.
  const [store] = useState(() => createLikedApps(userId))
  const { liked, recommended, loadMore, refresh } = useStore(store)
  const scrollRef = useRef<HTMLDivElement>(null)
  // While this holds, the skeleton is off and the empty view loses its button, because
  // LikeRecommendList brings its own. Otherwise the loading of either list counts, so that the
  // empty view doesn't flash between the two requests.
  const showsOthers = liked.items.length === 0 && recommended.items.length > 0
  useFreshList({ event: 'appLiked', isOpen, scrollRef, reload: refresh })

  useEffect(() => {
    void store.getState().loadMore()
  }, [store])

  // The cache is emptied before the refresh sends its request. The background reload above calls
  // refresh directly, so it does neither this nor the toast.
  async function pull() {
    await requestCache.clear()
    await refresh()
    // Read from the store again, because the liked of this render dates from before the refresh.
    const { isFailed, items } = store.getState().liked
    // The toast is for a failure with older items still on screen; an empty list gets the failure
    // through isFailed.
    if (isFailed && items.length > 0) Toast.error(i18n.get('Module_Loading_Failed_Toast'))
  }

  return (
    <FeedPane page={PageKey.Like} isOpen={isOpen} scrollRef={scrollRef} onRefresh={pull} onSwipe={step}>
      <AppMasonryFeed
        data={liked.items}
        page={liked}
        isLoading={!showsOthers && (liked.isLoading || recommended.isLoading)}
        isFailed={liked.isFailed}
        loadMore={() => void loadMore()}
        scrollRef={scrollRef}
        renderCard={card => <FeedAppCard {...card} />}
        origin="likes"
        isSaveList
        Empty={<NoLikes openExplore={showsOthers ? undefined : openExplore} />}
      />
      {showsOthers && (
        <LikeRecommendList apps={recommended.items} scrollRef={scrollRef} openExplore={openExplore} />
      )}
    </FeedPane>
  )
}
