/*
 * Shows the drafts as a grid and joins the list in the personal store, the selection from
 * `useDraftSelection` and the bar that deletes what is selected. The first fetch starts on mount,
 * later ones by scrolling or by a retry. While selecting, a press on a card changes the selection
 * and opens nothing. The element that gets `containerRef` must enclose the grid, because a click
 * outside it ends the selection.
 */
import { useEffect } from 'react'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { classNames } from '#/ui-kit/classNames'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { WaterfallSkeleton } from '#/ui-kit/feedback/screenSkeletons'
import { MasonryGrid } from '#/ui-kit/lists/MasonryGrid'
import { usePersonalStore } from '../store/usePersonalStore'
import type { ProfileTabViewProps } from '../tabs/ProfileTabViewProps'
import { BatchDeleteBar } from './BatchDeleteBar'
import { DraftImageCard } from './DraftImageCard'
import { openDraft } from './openDraft'
import styles from './ProfileDraftsTab.module.css'
import { useDraftSelection } from './useDraftSelection'

const LOAD_AT_PX = 1000

/** All that the owner has made. Nobody else sees it. */
export function ProfileDraftsTab({ isOpen, scrollRef }: ProfileTabViewProps) {
  const { list, fetchDraftImage } = usePersonalStore(state => state.draftImage)
  const { items, isLoading, isFailed, hasMore } = list
  const { isSelecting, selectMap, containerRef, pressPropsOf, end, askToDelete } = useDraftSelection()

  useEffect(() => {
    // Drafts that are in the store already are shown again without a new request when the tab
    // mounts.
    if (items.length === 0) void fetchDraftImage()
  }, [])

  function loadMore(distanceToEnd = 0) {
    // With 1200 px left nothing happens; with 999 the next part is asked for. After a failure
    // scrolling asks for nothing, so it is the retry button that tries again.
    if (isOpen && !isFailed && distanceToEnd < LOAD_AT_PX) void fetchDraftImage()
  }

  function renderContent() {
    // The order matters: tested after `hasMore`, a failed first fetch could be hidden behind the
    // skeleton. `hasMore` without `isLoading` covers the moment before the first fetch has begun,
    // when the list isn't known to be empty yet.
    if (items.length === 0) {
      if (isFailed) return <LoadFailure onRetry={() => void fetchDraftImage()} />
      if (isLoading || hasMore) return <WaterfallSkeleton style={{ padding: 0 }} />
      return <ErrorView type={ErrorViewType.Profile_Drafts_Empty} imageSize="large" />
    }
    // While selecting, a cover image is muted and has no checkbox, but it keeps its press
    // handlers: a press on it still reaches `toggle`, which explains by a toast why it can't be
    // chosen.
    return (
      <>
        <MasonryGrid
          data={items}
          scrollRef={scrollRef}
          active={isOpen}
          noRepeated
          onScroll={loadMore}
          renderer={draft => (
            <DraftImageCard
              pictureInfo={draft}
              data-id={draft.id}
              delEnable={isSelecting && !draft.isCoverImage}
              delSelect={selectMap[draft.id] ?? false}
              className={classNames(isSelecting && draft.isCoverImage && styles.muted)}
              onClickCard={media => !isSelecting && openDraft(media)}
              onContextMenu={event => event.preventDefault()}
              {...pressPropsOf(draft)}
            />
          )}
        />
        <ListEnd
          hasMore={hasMore}
          isLoading={isLoading}
          isFailed={isFailed}
          onRetry={() => void fetchDraftImage()}
        />
      </>
    )
  }

  return (
    <div ref={containerRef} className={classNames(styles.drafts, isSelecting && styles.selecting)}>
      {renderContent()}
      <BatchDeleteBar visible={isSelecting && isOpen} onCancel={end} onOk={askToDelete} />
    </div>
  )
}
