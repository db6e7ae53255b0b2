/*
 * Shows the explore list with its label bar, label picker and pull to refresh. The labels come
 * from `useAppLabels`, while the chosen label, the apps and the paging state live in the app list
 * store, which a provider above must supply. Once labels arrive, an effect settles which one the
 * store uses, and `useFirstPage` starts the first load when the label is sure and no guest login
 * is pending. Bar, picker and swipes all choose through `selectLabel`, so that store, tracking and
 * scroll position change together.
 */
import { useEffect, useRef, useState } from 'react'
import { useShallow } from 'zustand/react/shallow'
import { useGuestLoginPending } from '#/account/isGuestComing'
import { openLoginWithReason } from '#/account/requireLogin'
import { useEntryStore } from '#/account/useEntryStore'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { FeedAppCard } from '#/domain/apps/cards/FeedAppCard'
import { AppMasonryFeed } from '#/domain/apps/lists/AppMasonryFeed'
import type { Label } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { requestCache } from '#/foundation/net/requestCache'
import { PageKey } from '#/foundation/pageKeys'
import { Toast } from '#/foundation/util/Toast'
import { useIsCovered } from '#/navigation/useIsCovered'
import { LabelBar } from '#/ui-kit/controls/LabelBar'
import { LabelBarSkeleton } from '#/ui-kit/controls/LabelBarSkeleton'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { useAppListStore } from '../apps/useAppListStore'
import { useTopAppsInsert } from '../inserts/useTopAppsInsert'
import { CreatorActivityBanner } from './CreatorActivityBanner'
import type { DiscoverTabViewProps } from './DiscoverTabViewProps'
import { FeedPane } from './FeedPane'
import { LabelSelectPopup } from './LabelSelectPopup'
import { useAppLabels } from './useAppLabels'
import { useRecommendation } from './useRecommendation'

/**
 * Used only while `page` carries no size of its own.
 */
const FEED_PAGE_SIZE = 20
/** With every third page that they scroll to, visitors are asked to sign in. */
const PAGES_BETWEEN_PROMPTS = 3
/**
 * A wanted label of digits alone, such as "42", passes for an id, and its apps may load before the
 * labels are there. A word must wait for them, as it may be a name that has yet to be turned into
 * an id.
 */
const ALL_DIGITS = /^\d+$/

/** All published apps, narrowed down by a label. */
export function ExploreFeed({ isOpen, step }: DiscoverTabViewProps) {
  // The store itself, for handlers and effects that need the values of the moment they run. The
  // call below subscribes to what is drawn.
  const store = useAppListStore()
  // The selector builds a new object each time. `useShallow` compares its fields, so changes
  // elsewhere in the store do not draw the feed again.
  const { list, page, filters, loading, isFailed, inited } = useAppListStore(
    useShallow(({ list, page, filters, loading, isFailed, inited }) => {
      return { list, page, filters, loading, isFailed, inited }
    }),
  )
  const { labelId } = filters
  const { labels, hasAllLabel, isSettled, reload } = useAppLabels()
  // Undefined until the labels are there, and when none of them has this id.
  const label = labels.find(({ id }) => id === labelId)
  const [isPickerOpen, setIsPickerOpen] = useState(false)
  const scrollRef = useRef<HTMLDivElement>(null)
  // For each label, the last prompt step that was reached. Scrolling up and down again therefore
  // asks nobody twice.
  const prompts = useRef(new Map<Id, number>())

  // An address may name a label that the feed does not have: its apps must not show first.
  const isLabelSure = isSettled || (labelId ? ALL_DIGITS.test(labelId) : hasAllLabel)
  const isPending = useGuestLoginPending()

  // Without labels nothing is chosen, so a label from the address outlasts labels that could not
  // be loaded.
  useEffect(() => {
    const { filters, setLabelId } = store.getState()
    if (!isPending && labels.length > 0) setLabelId(chooseLabel(labels, filters.labelId))
  }, [store, labels, isPending])

  // Must stay below the effect that sets the label. Effects run in this order, so the store has
  // the right label, and perhaps a load under way for it, when the first page is considered.
  useFirstPage(isLabelSure && !isPending)

  useTopAppsInsert({
    enabled: !labelId,
    isFeedReady: inited,
    // Takes the list from the store at the time of the change; the one from the render could lack
    // a page that has come since.
    changeFeed: change => store.getState().updateAppLists({ list: change(store.getState().list) }),
  })

  // `isOpen` only says which Discover tab is chosen. Whether Discover is the present place, and
  // whether something lies over it, has to be asked separately.
  const isOnPage = useEntryStore(state => state.location1 === 'discover')
  const isCovered = useIsCovered()
  useRecommendation(isOpen && isOnPage && !isCovered && !labelId)

  // Depends on the id alone, so a new object for the same label sends no second event. A label
  // without an id is reported as `all`.
  useEffect(() => {
    if (label)
      contentEvents.emit('pageLabelSwitched', { page: `discover.explore.label_${label.id || 'all'}` })
  }, [label?.id])

  function loadNext() {
    // When the feed has failed and there are no labels either, trying again asks for both.
    if (isFailed && labels.length === 0) reload()
    // Drops a call that comes while a page is still loading, so that no page is asked for twice.
    if (loading || !page.hasMore) return
    void store.getState().fetchApp()
  }

  // With pages of 20, reaching 41 is page 3 and gives step 1, which asks. Up to 100 the step stays
  // 1 and nothing happens; 101 is page 6, step 2, and asks again.
  function askVisitors(reached: number) {
    const pageNumber = Math.ceil(reached / (page.pageSize || FEED_PAGE_SIZE))
    const due = Math.floor(pageNumber / PAGES_BETWEEN_PROMPTS)
    if (due <= (prompts.current.get(labelId) ?? 0)) return
    // Noted before the login is checked, so a step passed while signed in is not asked about after
    // signing out.
    prompts.current.set(labelId, due)
    if (!useUserStore.getState().getIsLogin()) openLoginWithReason('creator_list_view')
  }

  async function refresh() {
    if (labels.length === 0) reload()
    // Has to be finished before the fetch, which could otherwise be answered from the cache.
    await requestCache.clear()
    await store.getState().fetchApp(true)
    // Read again after the wait, since the values of the render are older than the fetch. The
    // toast is for a list that still shows its old apps; an empty one leaves the failure to the
    // feed.
    const { isFailed, list } = store.getState()
    if (isFailed && list.length > 0) Toast.error(i18n.get('Module_Loading_Failed_Toast'))
  }

  function selectLabel(id: Id) {
    const name = labels.find(label => label.id === id)?.name ?? ''
    tracker.action.home_click_tag({ current_tab: 'explore', tag_name: name, tag_id: id })
    store.getState().setLabelId(id)
    // All labels share one scroller, so the new list would otherwise begin as far down as the old
    // one was left.
    scrollRef.current?.scrollTo({ top: 0 })
  }

  // Moves along the labels first and leaves for the neighbouring tab at either end. With three
  // labels and the first one active, 1 selects the second, while -1 finds nothing and calls
  // `step(-1)`.
  function swipe(by: 1 | -1) {
    const next = labels[labels.findIndex(({ id }) => id === labelId) + by]
    if (next) selectLabel(next.id)
    else step(by)
  }

  return (
    <>
      {isSettled ? (
        labels.length > 0 && (
          <LabelBar
            labels={labels}
            activeId={labelId}
            onChange={selectLabel}
            onOpen={() => setIsPickerOpen(true)}
          />
        )
      ) : (
        <LabelBarSkeleton />
      )}
      <FeedPane
        page={PageKey.Explore}
        isOpen={isOpen}
        scrollRef={scrollRef}
        onRefresh={refresh}
        onSwipe={swipe}
      >
        <CreatorActivityBanner />
        <AppMasonryFeed
          key={labelId}
          data={list}
          page={page}
          isLoading={loading}
          isFailed={isFailed}
          loadMore={loadNext}
          onReach={askVisitors}
          scrollRef={scrollRef}
          renderCard={card => (
            <FeedAppCard
              {...card}
              isInFeed
              getAppDetail={store.getState().getAppDetail}
              feedType="explore"
              labelId={labelId}
            />
          )}
          origin="feed_detail"
          videoControlled
          isSaveList={!labelId}
          track={{ 'data-label-id': labelId || 'All', 'data-label-name': label?.name }}
          Empty={<ErrorView type={ErrorViewType.CREATOR_EMPTY} imageSize="large" />}
        />
      </FeedPane>
      <LabelSelectPopup
        labels={labels}
        activeKey={labelId}
        isPopupVisible={isPickerOpen}
        closePopup={() => setIsPickerOpen(false)}
        onChange={selectLabel}
      />
    </>
  )
}

/** Loads the feed for its user, and anew for the next one. What the last visit has left stays. */
function useFirstPage(isDue: boolean): void {
  const store = useAppListStore()
  const userId = useUserStore(({ userState }) => userState.userId ?? '')
  // Undefined means that nothing was loaded yet, which differs from a visitor who has no user id.
  const loadedFor = useRef<Id>(undefined)

  useEffect(() => {
    if (!isDue || loadedFor.current === userId) return
    const isFirst = loadedFor.current === undefined
    // Noted before the load and whatever comes of it, so this effect does not repeat a load that
    // failed.
    loadedFor.current = userId
    // The first user keeps a list that is already there. For a later one `!isFirst` skips that
    // check, so the previous user's apps are replaced.
    const { list, loading, fetchApp } = store.getState()
    // A label that was chosen just now is loading its apps already.
    if (!isFirst || (!loading && list.length === 0)) void fetchApp(true)
    // Pages that are drawn for search engines wait for it.
    window.dispatchEvent(new Event('productsLoaded'))
  }, [store, isDue, userId])
}

/** Addresses name a label by its id, or in old links by its name. A label that is not there chooses the first one. */
function chooseLabel(labels: readonly Label[], wanted: string): Id {
  // One pass over both fields: if the name of one label equals the id of another, the earlier one
  // in the list wins.
  const label = labels.find(({ id, name }) => id === wanted || name === wanted)
  return (label ?? labels[0])?.id ?? ''
}
