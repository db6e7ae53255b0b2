/*
 * Draws the scrolling list of one message tab, with pull to refresh, loading at the end and the
 * pill for new messages. Its data comes from the message store by the tab's key, and it hands
 * loading, refreshing and reading back to that store. Hidden panes stay mounted, so several steps
 * here ask whether the pane is open.
 */
import { useLayoutEffect, useRef } from 'react'
import { tracker } from '#/analytics/tracker'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { Toast } from '#/foundation/util/Toast'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { MessageListSkeleton } from '#/ui-kit/feedback/screenSkeletons'
import { PullToRefresh } from '#/ui-kit/lists/PullToRefresh'
import { VirtualList } from '#/ui-kit/lists/VirtualList'
import { MessageItem } from './MessageItem'
import styles from './MessageList.module.css'
import type { MessageTab } from './messageTabs'
import { NewMessagePill } from './NewMessagePill'
import { useMessageStore } from './useMessageStore'

const DRAWN_PX = 1200

/** The messages of one tab, the latest first. Those that were on the screen count as read. */
export function MessagePane({ tab, isOpen }: { tab: MessageTab; isOpen: boolean }) {
  const store = useMessageStore()
  const newCount = useMessageStore(state => state.newCounts[tab])
  const arrival = useMessageStore(state => state.arrivals[tab])
  const { items, hasMore, isLoading, isFailed } = useMessageStore(state => state.lists[tab])
  const scrollRef = useRef<HTMLDivElement>(null)
  const loadMore = () => void store.getState().loadMore(tab)

  // A layout effect runs once the panel is visible in the document but before it is painted, so
  // the list can measure itself in time. The event is made by hand because nothing has really
  // scrolled.
  useLayoutEffect(() => {
    // A list that was hidden does not know yet what can be seen of it.
    if (isOpen) scrollRef.current?.dispatchEvent(new Event('scroll'))
  }, [isOpen])

  // Serves both the pull and the pill. The list is read anew after the wait, as the values of this
  // render are old by then. The toast is only for a list that still has rows; an empty one shows
  // the failure in its place.
  async function refresh() {
    await store.getState().refresh(tab)
    const list = store.getState().lists[tab]
    if (list.isFailed && list.items.length > 0) Toast.error(i18n.get('Module_Loading_Failed_Toast'))
  }

  // The store sets the new count to 0 as soon as the refresh starts, which takes the pill away
  // before the reply comes.
  function showNew() {
    tracker.action.new_message_click({ current_tab: tab })
    scrollRef.current?.scrollTo({ top: 0, behavior: smoothScroll() })
    void refresh()
  }

  // The list reports ids, while the store needs the messages with their read state. Rows reported
  // again cost no further request, because the store skips ids it has already told.
  function markSeen(ids: string[]) {
    const seen = new Set(ids)
    void store.getState().markRead(items.filter(({ id }) => seen.has(id)))
  }

  function renderList() {
    // The order matters: a failed first page must offer a retry rather than a skeleton, and "no
    // messages" may only be said once nothing is loading and no page is left.
    if (items.length === 0) {
      if (isFailed) {
        return (
          <div className={styles.state}>
            <LoadFailure onRetry={loadMore} />
          </div>
        )
      }
      if (isLoading || hasMore) return <MessageListSkeleton />
      return (
        isOpen && (
          <ErrorView type={ErrorViewType.MESSAGE_EMPTY} imageSize="large" emptyClassName={styles.state} />
        )
      )
    }
    // Reaching the end loads the next page only in the open tab, and not after a failure, which
    // waits for a press on retry.
    return (
      <>
        <VirtualList
          originalList={items}
          scrollContainerRef={scrollRef}
          itemRender={message => <MessageItem message={message} />}
          offsetHeight={DRAWN_PX}
          showBottomTips={false}
          onReachEnd={() => isOpen && !isLoading && !isFailed && hasMore && loadMore()}
          exposure={{ send: markSeen }}
        />
        <ListEnd hasMore={hasMore} isLoading={isLoading} isFailed={isFailed} onRetry={loadMore} />
      </>
    )
  }

  return (
    <>
      <div ref={scrollRef} className={styles.scroller}>
        <PullToRefresh onRefresh={refresh}>{renderList()}</PullToRefresh>
      </div>
      {isOpen && <NewMessagePill count={newCount} arrival={arrival} onOpen={showNew} />}
    </>
  )
}
