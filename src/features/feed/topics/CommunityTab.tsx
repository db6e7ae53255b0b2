/*
 * Draws the phone tab that lists topics under a header which warms as the page is scrolled. The
 * topics live in useTopicListStore: the list is replaced on mount, on a change of user and on a
 * pull, and it grows when its end is reached. One scrolling element serves the header's warmth,
 * the virtual list and the way back to the top, so all three depend on the same scrollRef.
 */
import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { landingOrigin, trackRecorder } from '#/analytics/context/trackRecorder'
import { reportTopicExposure } from '#/analytics/exposure/exposureReports'
import { tracker } from '#/analytics/tracker'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { i18n } from '#/foundation/i18n/i18n'
import { PageKey } from '#/foundation/pageKeys'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { showPagePath, usePageInited, usePageOpened } from '#/phone-kit/tabs/pageHooks'
import { tabsEvent } from '#/phone-kit/tabs/tabsEvent'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { TopicListSkeleton } from '#/ui-kit/feedback/tabSkeletons'
import { PullToRefresh, type PullToRefreshHandle } from '#/ui-kit/lists/PullToRefresh'
import { VirtualList } from '#/ui-kit/lists/VirtualList'
import styles from './CommunityTab.module.css'
import { TopicCard } from './TopicCard'
import { TopicOrbit } from './TopicOrbit'
import { useTopicListStore } from './useTopicListStore'

const GAP_PX = 12
const TOP_PX = 10
/** After this way the header has its full warmth. */
const WARM_AFTER_PX = 200

/** What people make pictures about together. */
export function CommunityTab() {
  const { list, fetchTopic } = useTopicListStore()
  const userId = useUserStore(({ userState }) => userState.userId)
  // Holds back only the drawing of the list: the header shows and the first request goes out
  // without waiting for it.
  const isInited = usePageInited(PageKey.Topic)
  const scrollRef = useRef<HTMLDivElement>(null)
  const pullRef = useRef<PullToRefreshHandle>(null)
  // From 0 to 1, handed to the stylesheet as --warmth: 50 px scrolled give 50 / 200 = 0.25, and
  // from 200 px on it stays at 1.
  const [warmth, setWarmth] = useState(0)
  usePageOpened(PageKey.Topic, () => {
    showPagePath('/tag')
    reportVisit()
  })

  // What a user likes is theirs: the next one gets the list anew.
  useEffect(() => void fetchTopic({ replace: true }), [userId, fetchTopic])

  // One event does two things, by place: at 300 px the page scrolls to its top, at 10 px or less
  // it loads anew. A second call after arriving at the top therefore refreshes. Keys of other tabs
  // are passed over.
  const goToTop = useEffectEvent(({ key }: { key: string }) => {
    if (key !== 'community') return
    if ((scrollRef.current?.scrollTop ?? 0) > TOP_PX)
      scrollRef.current?.scrollTo({ top: 0, behavior: smoothScroll() })
    else pullRef.current?.refresh()
  })
  // The arrow returns what `on` gives back, and React calls that as the clean-up. Through the
  // effect event one subscription is enough, though goToTop is made anew with each render.
  useEffect(() => tabsEvent.on('refresh', event => goToTop(event)), [])

  function renderList() {
    if (list.items.length === 0) {
      return list.isFailed ? <LoadFailure onRetry={() => void fetchTopic()} /> : <TopicListSkeleton />
    }
    // Reaching the end asks for more only while nothing is loading and nothing has failed. After a
    // failure, scrolling doesn't repeat the request; the retry in ListEnd does.
    return (
      <>
        <VirtualList
          originalList={list.items}
          scrollContainerRef={scrollRef}
          gap={GAP_PX}
          itemRender={topic => <TopicCard item={topic} />}
          page={list}
          showBottomTips={false}
          onReachEnd={() => list.hasMore && !list.isLoading && !list.isFailed && void fetchTopic()}
          exposure={{ send: ids => reportTopicExposure(ids, 'topic') }}
        />
        <ListEnd {...list} onRetry={() => void fetchTopic()} />
      </>
    )
  }

  return (
    <div
      ref={scrollRef}
      className={styles.page}
      onScroll={({ currentTarget }) => setWarmth(Math.min(currentTarget.scrollTop / WARM_AFTER_PX, 1))}
    >
      <PullToRefresh ref={pullRef} onRefresh={() => fetchTopic({ replace: true })}>
        <header className={styles.header} style={{ '--warmth': warmth } as CSSProperties}>
          <TopicOrbit />
          <h1 className={styles.title}>
            {i18n.get('Tab_Topic_Action')}
            <svg viewBox="0 0 102 10" className={styles.wave} aria-hidden>
              <path
                d="M2 6q8 -6 16 0t16 0t16 0t16 0t16 0t16 0"
                fill="none"
                stroke="#ffbc64"
                strokeWidth="3"
                strokeLinecap="round"
              />
            </svg>
          </h1>
        </header>
        <div className={styles.list}>{isInited && renderList()}</div>
      </PullToRefresh>
    </div>
  )
}

function reportVisit(): void {
  const isAtHome = trackRecorder.source.basePage === 'home'
  // Sharing is asked first and wins: a visit that landed by a share counts as 'share' even when
  // the base page is home.
  const origin = landingOrigin() === 'share' ? 'share' : isAtHome ? 'bottom_tab' : 'landing_page'
  tracker.visit.topic_list_visit({ origin })
}
