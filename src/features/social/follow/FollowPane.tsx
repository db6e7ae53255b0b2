/*
 * Draws one of the follow lists as a tab panel, with its loading, empty and failed states. The
 * lists live in the store behind `useFollowLists`; this pane reads its own and asks the store to
 * open it or to load more. A closed pane stays mounted but hidden, so it must not load anything by
 * itself: both the effect and the end of the list check `isOpen`.
 */
import { useEffect, useRef } from 'react'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { PersonRow } from '#/domain/people/PersonRow'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { FollowListSkeleton } from '#/ui-kit/feedback/screenSkeletons'
import { VirtualList } from '#/ui-kit/lists/VirtualList'
import styles from './FollowPopup.module.css'
import { type FollowList, useFollowLists } from './useFollowLists'

const DRAWN_PX = 1000

/**
 * Text keys for an empty list: `own` for the user's own page, `visitor` for somebody else's.
 */
interface EmptyTexts {
  own: TextKey
  visitor: TextKey
  button: TextKey
}

/**
 * The `Record` type makes the compiler ask for texts whenever a list is added to `FollowList`.
 */
const EMPTY: Record<FollowList, EmptyTexts> = {
  friends: {
    own: 'FollowPage_Friends_Empty_Text',
    visitor: 'FollowPage_Friends_Empty_Text',
    button: 'FollowPage_Friends_Empty_Button',
  },
  following: {
    own: 'FollowPage_Following_Empty_Text',
    visitor: 'FollowPage_Visitor_Following_Empty_Text',
    button: 'FollowPage_Following_Empty_Button',
  },
  follower: {
    own: 'FollowPage_Follower_Empty_Text',
    visitor: 'FollowPage_Visitor_Follower_Empty_Text',
    button: 'FollowPage_Follower_Empty_Button',
  },
}

interface FollowPaneProps {
  list: FollowList
  title: string
  isOpen: boolean
  isVisitor: boolean
  goBack: () => void
}

/** One list of people. */
export function FollowPane({ list, title, isOpen, isVisitor, goBack }: FollowPaneProps) {
  // Without a selector the hook gives the store itself, for calls that need no redraw. With one,
  // as below, it gives state and redraws the pane when that changes.
  const store = useFollowLists()
  const { items, hasMore, isLoading, isFailed } = useFollowLists(state => state.lists[list])
  const scrollRef = useRef<HTMLDivElement>(null)
  const loadMore = () => void store.getState().loadMore(list)

  // Runs again each time the pane is opened, not only on mount.
  useEffect(() => {
    if (!isOpen) return
    void store.getState().open(list)
    // A list that was hidden does not know yet what can be seen of it.
    scrollRef.current?.dispatchEvent(new Event('scroll'))
  }, [store, list, isOpen])

  function renderState() {
    // Failure comes first, because a list that could not be loaded is empty too and would
    // otherwise claim that there is nobody.
    if (isFailed) return <LoadFailure onRetry={loadMore} />
    const { own, visitor, button } = EMPTY[list]
    return (
      <ErrorView
        type={ErrorViewType.FOLLOE_EMPTY}
        imageSize="large"
        propTitle={i18n.get(isVisitor ? visitor : own)}
        propButtonText={i18n.get(button)}
        propAction={goBack}
      />
    )
  }

  function renderList() {
    // With nobody to show, the skeleton stands while people may still come. Only a failed or
    // finished list shows its state, and only in the open pane. Once there are people, a failure
    // no longer replaces them but is shown by `ListEnd` below.
    if (items.length === 0) {
      if (!isFailed && (isLoading || hasMore)) return <FollowListSkeleton />
      return isOpen && <div className={styles.state}>{renderState()}</div>
    }
    return (
      <>
        <VirtualList
          originalList={items}
          scrollContainerRef={scrollRef}
          itemRender={person => (
            <PersonRow person={person} from="follow_list">
              <bdi className={styles.about}>{person.introduce}</bdi>
            </PersonRow>
          )}
          offsetHeight={DRAWN_PX}
          showBottomTips={false}
          onReachEnd={() => isOpen && !isLoading && !isFailed && hasMore && loadMore()}
        />
        {hasMore && <ListEnd hasMore isLoading={isLoading} isFailed={isFailed} onRetry={loadMore} />}
      </>
    )
  }

  // This element does the scrolling, so `VirtualList` gets its ref to find out which rows are in
  // view.
  return (
    <div ref={scrollRef} role="tabpanel" aria-label={title} hidden={!isOpen} className={styles.pane}>
      {renderList()}
    </div>
  )
}
