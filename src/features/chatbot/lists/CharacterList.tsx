/*
 * Shows the store's characters as a masonry wall that loads more as it is scrolled. Items and
 * loading state live in the chat store, so what other lists have fetched appears here too. With
 * onSelect the list is public: choosing a character opens its address and nothing is reported as
 * seen. Without it, choosing one starts a chat.
 */
import { useEffect, useRef } from 'react'
import { Seen } from '#/analytics/exposure/Seen'
import { useExposureObserver } from '#/analytics/exposure/useExposureObserver'
import { tracker } from '#/analytics/tracker'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { ChatbotGridSkeleton } from '#/ui-kit/feedback/screenSkeletons'
import { MasonryGrid } from '#/ui-kit/lists/MasonryGrid'
import type { ChatOpener } from '../openChatbotConversation'
import { startChat } from '../startChat'
import { useChatStore } from '../store/useChatStore'
import { CharacterCard } from './CharacterCard'
import styles from './ChatTab.module.css'

/**
 * Once MasonryGrid reports a distance below this, more characters are asked for.
 */
const LOAD_AT_PX = 1000
/** A short wall needs nobody to say that it has ended. */
const LONG_LIST = 12

interface CharacterListProps {
  /** Opens the public page of a character, given the name in its address. */
  onSelect?: (urlName: string) => void
}

/** Everybody one can talk to. */
export function CharacterList({ onSelect }: CharacterListProps) {
  const { items, hasMore, isLoading, isFailed } = useChatStore(state => state.characters)
  const scrollRef = useRef<HTMLDivElement>(null)
  const isPublic = onSelect !== undefined
  const loadMore = () => void useChatStore.getState().loadMoreCharacters()

  function reportSeen(ids: string[]) {
    const exposureList = ids.flatMap(id => {
      // The place is looked up when the report goes out, counted from 0. An id that is no longer
      // in the list is dropped.
      const sort = items.findIndex(item => item.id === id)
      if (sort < 0) return []
      const { personaId: persona_id, personaType: persona_type } = items[sort]
      return { type: 'more', sort, chatbot_id: id, persona_id, persona_type }
    })
    tracker.exposure.chatbot_exposure_direct({ exposureList })
  }
  // On the public page no send is given, so reportSeen is not used there.
  const observer = useExposureObserver(isPublic ? undefined : { send: reportSeen })

  // Reads the store itself instead of the rendered items, so it needs no dependencies and runs
  // once. Characters that are already there are kept.
  useEffect(() => {
    if (useChatStore.getState().characters.items.length === 0)
      void useChatStore.getState().refreshCharacters()
  }, [])

  function open(character: ChatbotCharacter, opener: ChatOpener) {
    // An address needs a name, so a character without one goes to startChat even if onSelect is
    // given.
    if (onSelect && character.urlName) onSelect(character.urlName)
    else void startChat(character, 'list_more', { opener })
  }

  function renderList() {
    // The order counts: if hasMore is still true after a failure, asking for the skeleton first
    // would hide the retry. The list is called empty only when nothing failed, nothing is loading
    // and nothing more is to come.
    if (items.length === 0) {
      if (isFailed) return <LoadFailure onRetry={loadMore} />
      if (isLoading || hasMore) return <ChatbotGridSkeleton />
      return <ErrorView type={ErrorViewType.POST_EMPTY} emptyClassName={styles.state} />
    }
    // After a failure scrolling no longer asks for more. The retry in ListEnd does, through the
    // same loadMore.
    return (
      <>
        <MasonryGrid
          data={items}
          scrollRef={scrollRef}
          noRepeated
          renderer={(character, _, width) => (
            <Seen data-id={character.id} observer={observer}>
              <CharacterCard character={character} width={width} onOpen={opener => open(character, opener)} />
            </Seen>
          )}
          onScroll={distance => distance < LOAD_AT_PX && !isFailed && loadMore()}
        />
        <ListEnd
          hasMore={hasMore}
          isLoading={isLoading}
          isFailed={isFailed}
          isShort={items.length <= LONG_LIST}
          onRetry={loadMore}
        />
      </>
    )
  }

  return (
    <div ref={scrollRef} className={styles.scroller}>
      <div className={styles.wall}>{renderList()}</div>
    </div>
  )
}
