/*
 * Lists the creator's works in a grid that loads more while scrolling, and puts the chosen one
 * into an item of the draft. The works, their loading state and the picture being made come from
 * the `useWorks` store, which the field for a new picture shares. A started picture therefore
 * shows up as the first tile without any message between the two. A choice hands the work to
 * `takeWork` and closes this sheet and the one beneath.
 */
import { useEffect, useRef } from 'react'
import { useStore } from 'zustand'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { type FormItem, findItem } from '#/domain/forms/model/FormItem'
import type { Result } from '#/domain/runs/model/readResult'
import { brandConfig } from '#/foundation/config/brandConfig'
import { getSizePreset } from '#/foundation/config/formConstants'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { ProgressBar } from '#/ui-kit/feedback/ProgressBar'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import { useProcessingCountdown } from '#/ui-kit/hooks/useProcessingCountdown'
import { MasonryGrid } from '#/ui-kit/lists/MasonryGrid'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import { addressOfWork } from './addressOfWork'
import { PictureWish } from './PictureWish'
import { takeWork } from './replacePicture'
import { loadMoreWorks, type Making, refreshWorks, useWorks } from './useWorks'
import styles from './WorksSheet.module.css'

/**
 * Distance to the end of the list below which the next works are fetched.
 */
const LOAD_AT_PX = 1000
const COLUMN_PX = 150
/** Stands for the picture that is being made. */
const TO_COME = 'to-come'
/**
 * A usual time that drives the progress bar, not a measure of the run. The tile goes when `making`
 * is cleared, not when this time is over.
 */
const USUAL_S = 12

/** The creator's own works, to put one into an item of the open app. If none fits, a new one is made from words. */
export function WorksSheet({ draft, id }: { draft: FormDraft; id: FormItem['id'] }) {
  const scrollRef = useRef<HTMLDivElement>(null)
  const { items, isLoading, isFailed, hasMore } = useWorks(state => state.works)
  const making = useWorks(state => state.making)
  const isMade = useWorks(state => state.isMade)
  // A new picture gets the size that the open app uses, or '1' if its form has no size.
  const sizeId = useStore(draft, ({ content }) => findItem(content, 'size')?.sizeId ?? '1')

  // Whatever has been made since the last visit belongs to them.
  useEffect(() => void refreshWorks(), [])

  // With 1200 px left nothing happens, with 900 the next works are asked for; a call without a
  // distance counts as being at the end. After a failure scrolling does not try again, which is
  // left to the retry button.
  function loadMore(distanceToEnd = 0) {
    if (!isFailed && distanceToEnd < LOAD_AT_PX) void loadMoreWorks()
  }

  // `takeWork` returns before the copy is done, so both sheets close at once. This one lies on top
  // and goes first.
  function choose(work: Result) {
    takeWork(draft, id, work)
    void popStack(PopupId.GenerationsPopup)
    void popStack(PopupId.editReference)
  }

  function renderWorks() {
    // The views for an empty list would hide a picture in the making, so its tile alone is enough
    // for the grid.
    if (!items.length && !making) {
      // Comes before the skeleton: `hasMore` may still be true after a failure, and the retry
      // would then never show.
      if (isFailed) return <LoadFailure onRetry={refreshWorks} />
      // `hasMore` counts as waiting even when nothing is loading, so the list isn't called empty
      // before its end is known.
      if (isLoading || hasMore) return <WorksSkeleton />
      return <ErrorView type={ErrorViewType.GENERATIONS_EMPTY} />
    }
    // The tile to come carries a `making` key, by which the renderer tells it from a work. Its
    // fixed id gives it an identity of its own in the grid.
    return (
      <>
        <MasonryGrid
          data={making ? [{ id: TO_COME, making }, ...items] : items}
          scrollRef={scrollRef}
          max={COLUMN_PX}
          gap={6}
          noRepeated
          onScroll={loadMore}
          renderer={tile =>
            'making' in tile ? (
              <PictureToCome {...tile.making} />
            ) : (
              <WorkTile work={tile} onChoose={() => choose(tile)} />
            )
          }
        />
        <ListEnd
          hasMore={hasMore}
          isLoading={isLoading}
          isFailed={isFailed}
          onRetry={() => void loadMoreWorks()}
        />
      </>
    )
  }

  // The field for a new picture needs `settings.textToImageApp`. Making one scrolls to the top,
  // where its tile appears. The status paragraph stays mounted while its text changes, as screen
  // readers announce changes within an existing region.
  return (
    <div className={styles.sheet}>
      <SheetHeader
        title={i18n.getHtml('Remix_Upload_Button2', { name: brandConfig.productName })}
        about={i18n.get('Remix_Upload_Popup_Text')}
        onClose={() => void popStack(PopupId.GenerationsPopup)}
      />
      {settings.textToImageApp && (
        <PictureWish draft={draft} sizeId={sizeId} onMake={() => scrollRef.current?.scrollTo({ top: 0 })} />
      )}
      {/* The tile that shows it comes and goes, and would not be read out. */}
      <p role="status" className={styles.progress}>
        {making && i18n.get('Generate_Result_processing')}
        {isMade && i18n.get('Generate_Result_Finish_Notify')}
      </p>
      <div ref={scrollRef} className={styles.works}>
        {renderWorks()}
      </div>
    </div>
  )
}

/**
 * Heights for a width of 1, by column. They become ratios of width to height: 1.3 gives 1 / 1.3 ≈
 * 0.77, an upright tile. Joined, they are also the keys, so no two columns may be equal.
 */
const SKELETON_COLUMNS = [
  [1, 1, 1.3, 1.3, 1],
  [1.3, 1, 1, 1.3, 1],
  [1, 1.5, 0.8, 1, 1.1],
]

const WorksSkeleton = () => (
  <SkeletonBox className={styles.skeleton}>
    {SKELETON_COLUMNS.map(heights => (
      <div key={heights.join()}>
        {heights.map((height, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: They never move.
          <Skeleton key={index} shape="picture" style={{ aspectRatio: 1 / height }} />
        ))}
      </div>
    ))}
  </SkeletonBox>
)

/**
 * The name joins the label and the app's name with a colon. `filter(Boolean)` drops a missing
 * name, so no colon is left hanging.
 */
function WorkTile({ work, onChoose }: { work: Result; onChoose: () => void }) {
  const { width, height } = work
  const name = [i18n.get('Common_Picture_Label'), work.appInfo?.name].filter(Boolean).join(': ')
  return (
    <button type="button" aria-label={name} className={styles.work} onClick={onChoose}>
      <BaseImage loader opacityAnimation src={addressOfWork(work)} style={{ aspectRatio: width / height }} />
    </button>
  )
}

/**
 * Takes the shape of the size that was asked for. Its text is hidden from screen readers because
 * the status paragraph of the sheet says the same.
 */
function PictureToCome({ sizeId, since }: Making) {
  const { width, height } = getSizePreset(sizeId)
  const { duration, percent } = useProcessingCountdown({
    startDate: String(since),
    actualDisplayTime: USUAL_S,
    originalEstimatedTime: USUAL_S,
  })
  return (
    <div className={styles.toCome} style={{ aspectRatio: width / height }}>
      <p aria-hidden>{i18n.get('Generate_Result_processing')}</p>
      <ProgressBar running remix duration={duration} durationPercent={percent} />
    </div>
  )
}
