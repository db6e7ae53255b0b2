/*
 * Shows the apps of followed people as a virtual list, or whatever stands in for it: a skeleton, a
 * login invitation, a failure or an empty view. FollowTab settles the question of the user first
 * and mounts FollowedApps only with a user id. The list, its page and its loading flags live in
 * the store of the surrounding AppListProvider. The first load, reaching the end, retrying and
 * pulling to refresh all go through fetchFollowApp, and renderList turns the resulting flags into
 * one view.
 */
import { useEffect, useRef } from 'react'
import { useGuestLoginPending } from '#/account/isGuestComing'
import { openLoginWithReason } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { useRemainingApps } from '#/domain/apps/liveApps'
import { i18n } from '#/foundation/i18n/i18n'
import { requestCache } from '#/foundation/net/requestCache'
import { PageKey } from '#/foundation/pageKeys'
import { Toast } from '#/foundation/util/Toast'
import { usePageUrlSync } from '#/phone-kit/tabs/pageHooks'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { VirtualList } from '#/ui-kit/lists/VirtualList'
import { AppListProvider, useAppListStore } from '../apps/useAppListStore'
import pageStyles from '../discover/DiscoverPage.module.css'
import type { DiscoverTabViewProps } from '../discover/DiscoverTabViewProps'
import { FeedPane } from '../discover/FeedPane'
import { useFreshList } from '../discover/useFreshList'
import { FollowAppCard } from './FollowAppCard'
import { FollowFeedSkeleton } from './FollowFeedSkeleton'

const NEWER = 1
const GAP_PX = 32

/** What the people have published whom the user follows, the latest first. The next user gets a list of their own. */
export function FollowTab(props: DiscoverTabViewProps) {
  const userId = useUserStore(({ userState }) => userState.userId)
  const isPending = useGuestLoginPending()
  usePageUrlSync(PageKey.Follow, () => '/follow')
  // A guest login under way may still bring an id, so the invitation waits for it. This return has
  // to stay below the hooks, which React expects in the same order on each render.
  if (!userId) return isPending ? <FollowFeedSkeleton /> : <LoginInvitation />
  return (
    <AppListProvider key={userId}>
      <FollowedApps {...props} />
    </AppListProvider>
  )
}

function LoginInvitation() {
  return (
    <ErrorView
      type={ErrorViewType.Follow_Apps_EMPTY}
      imageSize="large"
      emptyClassName={pageStyles.invitation}
      propTitle={i18n.get('Follow_Empty_No_login_Text')}
      propButtonText={i18n.get('Follow_Empty_No_login_Btn')}
      propAction={() => openLoginWithReason('create_click')}
    />
  )
}

function FollowedApps({ isOpen, step, openExplore }: DiscoverTabViewProps) {
  // The store itself is needed besides its state: after an await, only getState gives the present
  // values.
  const store = useAppListStore()
  const { list, page, loading, isFailed, inited, fetchFollowApp } = useAppListStore(state => state)
  const apps = useRemainingApps(list)
  const scrollRef = useRef<HTMLDivElement>(null)
  useFreshList({
    event: 'followChanged',
    isOpen,
    scrollRef,
    // A change in who is followed can touch any place in the list, so it is replaced and not
    // extended.
    reload: () => fetchFollowApp({ replace: true }),
    isEmpty: apps.length === 0,
  })

  useEffect(() => {
    void store.getState().fetchFollowApp()
  }, [store])

  async function refresh() {
    // Awaited, so the cache is cleared before the request goes out.
    await requestCache.clear()
    // Nothing is newer than an empty list.
    await fetchFollowApp(list.length > 0 ? { pageDirection: NEWER } : { replace: true })
    // Read again from the store, because the isFailed of the enclosing render dates from before
    // the request.
    const { isFailed, list: shown } = store.getState()
    // With nothing listed, the pane shows the failure itself and a toast would only repeat it.
    if (isFailed && shown.length > 0) Toast.error(i18n.get('Module_Loading_Failed_Toast'))
  }

  function renderList() {
    // Cards come before failure: if a further page fails, those already loaded stay and ListEnd
    // offers the retry. Reaching the end does not ask again after a failure, or scrolling would
    // repeat the request.
    if (apps.length > 0) {
      return (
        <>
          <VirtualList
            originalList={apps}
            scrollContainerRef={scrollRef}
            itemRender={app => <FollowAppCard data={app} />}
            gap={GAP_PX}
            showBottomTips={false}
            onReachEnd={() => !loading && !isFailed && page.hasMore && void fetchFollowApp()}
          />
          <ListEnd
            hasMore={page.hasMore}
            isLoading={loading}
            isFailed={isFailed}
            onRetry={() => void fetchFollowApp()}
          />
        </>
      )
    }
    if (isFailed) {
      return (
        <div className={pageStyles.invitation}>
          <LoadFailure onRetry={() => void fetchFollowApp()} />
        </div>
      )
    }
    // Until the list is inited, an empty one proves nothing, so the skeleton stays and the empty
    // view does not flash up.
    if (loading || !inited) return <FollowFeedSkeleton />
    return (
      <ErrorView
        type={ErrorViewType.Follow_Apps_EMPTY}
        imageSize="large"
        emptyClassName={pageStyles.invitation}
        propButtonText={i18n.get('Discover_Likes_Empty_ButtonText')}
        propAction={openExplore}
      />
    )
  }

  return (
    <FeedPane page={PageKey.Follow} isOpen={isOpen} scrollRef={scrollRef} onRefresh={refresh} onSwipe={step}>
      {renderList()}
    </FeedPane>
  )
}
