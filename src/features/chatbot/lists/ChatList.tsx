/*
 * Shows the store's conversations in a virtual list, sorted by activeAt, and loads more when its
 * end is reached. Pulling down reloads the chats and the unread count. The tab's refresh event
 * does so too, but only when this list is open and already at its top; further down it scrolls up
 * instead. When few chats exist and no more are to come, new characters are offered below them.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import { useShallow } from 'zustand/react/shallow'
import { tracker } from '#/analytics/tracker'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { Toast } from '#/foundation/util/Toast'
import { tabsEvent } from '#/phone-kit/tabs/tabsEvent'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { ConversationListSkeleton } from '#/ui-kit/feedback/tabSkeletons'
import { PullToRefresh } from '#/ui-kit/lists/PullToRefresh'
import { VirtualList } from '#/ui-kit/lists/VirtualList'
import { openChatbotConversation } from '../openChatbotConversation'
import { type Chat, useChatStore } from '../store/useChatStore'
import { ChatRow } from './ChatRow'
import styles from './ChatTab.module.css'
import { kindOfChat } from './kindOfChat'
import { NewFaces } from './NewFaces'

const DRAWN_PX = 1200
/** A short list needs nobody to say that it has ended. */
const LONG_LIST = 10
/**
 * Up to here the list counts as being at its top: at 10 the refresh event reloads, at 11 it
 * scrolls up first.
 */
const TOP_PX = 10
/** Below them there is room to meet others. */
const FEW_CHATS = 4

/**
 * Makes a new object at each call, so it has to be used with useShallow, which compares the
 * fields. Compared by identity, every result would look like a change.
 */
const pickActions = ({
  loadMoreChats,
  refreshChats,
  countUnread,
}: ReturnType<typeof useChatStore.getState>) => ({
  loadMoreChats,
  refreshChats,
  countUnread,
})
/**
 * The larger activeAt goes first: for 200 and 100 the result is -100, which puts 200 ahead.
 */
const byLatest = (one: Chat, other: Chat) => other.activeAt - one.activeAt

/** The user's conversations, the latest first. */
export function ChatList({ isOpen, openCharacters }: { isOpen: boolean; openCharacters: () => void }) {
  const chats = useChatStore(state => state.chats)
  const { hasMore, isLoading, isFailed } = useChatStore(state => state.list)
  const { loadMoreChats, refreshChats, countUnread } = useChatStore(useShallow(pickActions))
  const scrollRef = useRef<HTMLDivElement>(null)
  // Chats without a character are left out here, and the code below reads chatbot without
  // checking. Object.values gives a new array, so sorting in place doesn't touch the store.
  const rows = Object.values(chats)
    .filter(({ chatbot }) => chatbot)
    .sort(byLatest)
  const loadMore = () => void loadMoreChats()

  // The void drops the promise, which React would otherwise take for a cleanup.
  useEffect(() => void loadMoreChats(), [loadMoreChats])

  async function refresh() {
    await Promise.all([refreshChats(), countUnread()])
    // Read from the store again, because the isFailed of this render is older than the refresh.
    if (useChatStore.getState().list.isFailed) Toast.error(i18n.get('Module_Loading_Failed_Toast'))
  }

  // As an effect event it sees the current isOpen and refresh, although the subscription below is
  // made only once.
  const goToTop = useEffectEvent(({ key }: { key: string }) => {
    const scroller = scrollRef.current
    if (key !== 'chat-message' || !isOpen || !scroller) return
    if (scroller.scrollTop > TOP_PX) scroller.scrollTo({ top: 0, behavior: smoothScroll() })
    else void refresh()
  })
  useEffect(() => tabsEvent.on('refresh', event => goToTop(event)), [])

  function open({ id, chatbot }: Chat) {
    // Two ids go along: chatbot.id is the character's, id the conversation's. The place counts
    // from 1, so the top row gives 1.
    const { personaId, personaType } = chatbot
    void openChatbotConversation(
      {
        type: kindOfChat(chatbot),
        source: 'list_new',
        isRecall: true,
        chatbotId: chatbot.id,
        personaId,
        personaType,
        sort: rows.findIndex(row => row.id === id) + 1,
      },
      undefined,
      id,
    )
  }

  // The ids are those of conversations, while the report carries the character's id. Places count
  // from 0 here, and a row that has gone is skipped.
  function reportSeen(ids: string[]) {
    const exposureList = ids.flatMap(id => {
      const sort = rows.findIndex(row => row.id === id)
      if (sort < 0) return []
      const { id: chatbot_id, personaId: persona_id, personaType: persona_type } = rows[sort].chatbot
      return { type: 'new', sort, chatbot_id, persona_id, persona_type }
    })
    tracker.exposure.chatbot_exposure_direct({ exposureList })
  }

  function renderList() {
    if (rows.length === 0) {
      if (isFailed) return <LoadFailure onRetry={loadMore} />
      // With hasMore set the skeleton also stands before loading has begun, so a list not yet
      // asked for doesn't pass for an empty one.
      if (isLoading || hasMore) return <ConversationListSkeleton />
      return (
        <ErrorView
          type={ErrorViewType.MESSAGE_CHAT_EMPTY}
          imageSize="large"
          emptyClassName={styles.state}
          propAction={openCharacters}
        />
      )
    }
    // Reaching the end loads only if there is more, nothing is under way and the last attempt
    // didn't fail. NewFaces waits until hasMore is false, since a later page could still bring
    // chats: 3 chats in all show it, 4 don't.
    return (
      <>
        <VirtualList
          originalList={rows}
          scrollContainerRef={scrollRef}
          offsetHeight={DRAWN_PX}
          showBottomTips={false}
          itemRender={chat => <ChatRow chat={chat} onOpen={() => open(chat)} />}
          onReachEnd={() => hasMore && !isLoading && !isFailed && loadMore()}
          exposure={{ send: reportSeen }}
        />
        <ListEnd
          hasMore={hasMore}
          isLoading={isLoading}
          isFailed={isFailed}
          isShort={rows.length < LONG_LIST}
          onRetry={loadMore}
        />
        {!hasMore && rows.length < FEW_CHATS && <NewFaces />}
      </>
    )
  }

  return (
    <div ref={scrollRef} className={styles.scroller}>
      <PullToRefresh onRefresh={refresh}>{renderList()}</PullToRefresh>
    </div>
  )
}
