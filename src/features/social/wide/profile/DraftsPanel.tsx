/*
 * Shows the owner's drafts as a wall that grows while it is scrolled, with tools on each card to
 * share, download, open again or delete. The items and their loading flags live in the personal
 * store, and the first load, scrolling and both retries go through one `loadMore`. Each card
 * deletes through the same store and reports the outcome in a toast.
 */
import { useEffect } from 'react'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { PostWallSkeleton } from '#/domain/posts/cards/PostWallSkeleton'
import { postColumns } from '#/domain/posts/cards/postColumns'
import { useDownloads } from '#/domain/runs/actions/DownloadMenu'
import { canBeMadeAgain, openAppAgain } from '#/domain/runs/actions/openAppAgain'
import { saveResult } from '#/domain/runs/actions/saveResult'
import { shareResult } from '#/domain/runs/actions/shareResult'
import { betterOf } from '#/domain/runs/model/readPairs'
import type { Result } from '#/domain/runs/model/readResult'
import { openResult } from '#/domain/runs/results/openResult'
import { ResultCard } from '#/domain/runs/results/ResultCard'
import { usePersonalStore } from '#/features/social/profile/store/usePersonalStore'
import { PUBLISHED } from '#/foundation/api/records/published'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { showConfirm } from '#/ui-kit/feedback/showConfirm'
import { MasonryGrid } from '#/ui-kit/lists/MasonryGrid'
import { CornerTools } from './CornerTools'
import styles from './DraftsPanel.module.css'
import type { PanelProps } from './panels'

const GAP_PX = 8
/**
 * How near the end, in pixels, the next page is asked for: 1499 left loads, 1500 doesn't yet.
 */
const LOAD_AT_PX = 1500

/** All that the owner has made, posted or not. Nobody else sees it. */
export function DraftsPanel({ scrollRef }: PanelProps) {
  const { list, fetchDraftImage } = usePersonalStore(state => state.draftImage)
  const { items, isLoading, isFailed, hasMore } = list
  const loadMore = () => void fetchDraftImage()

  // Runs on mount, and again when `Activity` shows the panel after hiding it. Drafts already in
  // the store are not asked for again.
  useEffect(() => {
    if (items.length === 0) loadMore()
  }, [])

  // Failure comes first: a failed first page may leave `hasMore` set, and the skeleton would then
  // hide the retry. `hasMore` without `isLoading` also gets the skeleton, which covers the render
  // before the effect has asked. The empty view is left for when nothing more can come.
  if (items.length === 0) {
    if (isFailed) return <LoadFailure onRetry={loadMore} />
    if (isLoading || hasMore) return <PostWallSkeleton />
    return <ErrorView type={ErrorViewType.Profile_Drafts_Empty} imageSize="large" />
  }
  // After a failure scrolling no longer loads, or each scroll near the end would repeat the
  // failing request. Going on is then up to the retry in `ListEnd`.
  return (
    <>
      <MasonryGrid
        data={items}
        scrollRef={scrollRef}
        noRepeated
        columns={postColumns}
        gap={GAP_PX}
        onScroll={left => left < LOAD_AT_PX && !isFailed && loadMore()}
        renderer={draft => <DraftCard draft={draft} onOpen={() => openResult(draft, items, 'profile')} />}
      />
      <ListEnd hasMore={hasMore} isLoading={isLoading} isFailed={isFailed} onRetry={loadMore} />
    </>
  )
}

function DraftCard({ draft, onOpen }: { draft: Result; onOpen: () => void }) {
  const deleteDrafts = usePersonalStore(state => state.draftImage.deleteDraftImage)
  const { id, appInfo, isCoverImage } = draft
  // Sharing and saving take this pick. Opening again, deleting and the download menu work with the
  // draft itself.
  const shown = betterOf(draft)
  const save = () => void saveResult(shown, 'profile')
  const downloads = useDownloads(draft, save)

  const askToDelete = () =>
    showConfirm({
      title: i18n.get('Delete_Drafts_Title'),
      subTitle: i18n.get('Delete_Drafts_Describe'),
      okText: i18n.get('Common_Delete_Action'),
      // Waits for the store's answer, so success is announced only once the deletion has been
      // confirmed.
      onOk: async () => {
        if (await deleteDrafts([id])) Toast.success(i18n.get('Common_Delete_Toast'))
        else Toast.error(i18n.get('Common_Delete_Error_Toast'))
      },
    })

  // Sharing is offered only while the draft's app is published. A draft without `appInfo` fails
  // the same comparison and gets no share button.
  return (
    <ResultCard
      result={draft}
      origin="profile"
      onPress={onOpen}
      corner={
        <div className={styles.tools}>
          <CornerTools
            onShare={appInfo?.state === PUBLISHED ? () => shareResult(shown, false, 'profile') : undefined}
            entries={[
              {
                key: 'save',
                title: i18n.get('Business_Download_Action'),
                children: downloads,
                onSelect: save,
              },
              {
                key: 'again',
                title: i18n.get('Rank_More_UseApp'),
                isHidden: !canBeMadeAgain(draft),
                onSelect: () => openAppAgain(draft),
              },
              {
                key: 'delete',
                title: i18n.get('Profile_AppCard_Delete_HoverAct'),
                // It stands for an app.
                isHidden: isCoverImage,
                isDanger: true,
                onSelect: askToDelete,
              },
            ]}
          />
        </div>
      }
    />
  )
}
