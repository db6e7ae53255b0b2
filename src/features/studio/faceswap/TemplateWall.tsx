/*
 * Shows the films of one label in columns and asks for more as the user nears the end. The list
 * lives in the store given as templates; the wall itself remembers just the time of its last
 * request by scrolling. Cards report taps back to open and create, which both pass through
 * requireLogin before a popup appears. The feed opened by a tap receives the store itself and so
 * goes on with the same list.
 */
import { type RefObject, useRef } from 'react'
import { useStore } from 'zustand'
import { requireLogin } from '#/account/requireLogin'
import { tagContext } from '#/analytics/context/loggingContext'
import { reportVideoTemplateExposure } from '#/analytics/exposure/exposureReports'
import { Seen } from '#/analytics/exposure/Seen'
import { useExposureObserver } from '#/analytics/exposure/useExposureObserver'
import { tracker } from '#/analytics/tracker'
import { FeedSkeleton } from '#/domain/apps/lists/FeedSkeleton'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import type { Id } from '#/foundation/api/records/common'
import type { FaceSwapTemplate } from '#/foundation/api/records/files'
import { PopupId } from '#/foundation/popupIds'
import { emptyList } from '#/foundation/state/pagedList'
import { openStack } from '#/navigation/popupStack'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { MasonryGrid } from '#/ui-kit/lists/MasonryGrid'
import { feedVideoAutoplay } from '#/ui-kit/media/feedVideoAutoplay'
import type { TemplateList } from './createTemplateList'
import { TemplateCard } from './TemplateCard'

/**
 * Measured to the end of the wall: at 1000 nothing is requested, at 999 it is.
 */
const LOAD_AT_PX = 1000
/** After a page that did not come, scrolling asks no more often than this. */
const RETRY_MS = 3000

interface TemplateWallProps {
  templates: TemplateList
  labelId: Id
  /** What scrolls the wall. */
  scrollRef: RefObject<HTMLElement | null>
  /**
   * Goes along to both popups and into the event of an opened film.
   */
  galleryId?: Id
  /** The wall, as events name it. */
  origin: string
  /**
   * Handed to the grid as it is; VideoGallery leaves it out.
   */
  isActive?: boolean
}

/** Films to put a face in. A tap opens them one below the other, beginning with this one. */
export function TemplateWall(props: TemplateWallProps) {
  const { templates, labelId, scrollRef, galleryId, origin, isActive } = props
  const list = useStore(templates, ({ lists }) => lists[labelId]) ?? emptyList<FaceSwapTemplate>()
  const { items, hasMore, isLoading, isFailed } = list
  const loadMore = () => void templates.getState().loadMore(labelId)
  // A ref, since a new time need not redraw the wall. Minus infinity makes the first wait endless,
  // so it can never count as too short; 0 could block a request in the first seconds of the page,
  // as performance.now() starts near 0.
  const triedAt = useRef(Number.NEGATIVE_INFINITY)
  const observer = useExposureObserver({ send: ids => reportVideoTemplateExposure(ids, origin) })

  // Playback is rescheduled on every call, even if nothing is loaded. After a failure the wait
  // counts from the last request made here: with triedAt at 10000, a scroll at 11000 is ignored
  // and one at 13000 asks again. The retry buttons call loadMore directly and skip the wait.
  function handleScroll(distanceToEnd: number) {
    feedVideoAutoplay.schedule()
    if (distanceToEnd >= LOAD_AT_PX || (isFailed && performance.now() - triedAt.current < RETRY_MS)) return
    triedAt.current = performance.now()
    loadMore()
  }

  function open({ id }: FaceSwapTemplate) {
    // Read at the moment of the tap, outside the callback, so the event names the right label
    // however late the callback runs.
    const { labelId: video_tag_id, labelName: video_tag_name } = tagContext()
    requireLogin('videocard_click', () => {
      tracker.action.template_video_select({
        template_id: id,
        video_tag_id,
        video_tag_name,
        gallery_id: galleryId,
      })
      openStack(PopupId.FaceswapTikTokMode, { templates, labelId, templateId: id, galleryId })
    })
  }

  // Reported before the login is asked for, so taps of visitors count as well; open reports from
  // inside the callback instead.
  function create(template: FaceSwapTemplate) {
    tracker.action.template_video_select({ template_id: template.id })
    requireLogin('create_click', () =>
      openStack(PopupId.FaceSwapDetailBottomTestAPopup, { templateId: template.id, template, galleryId }),
    )
  }

  // Failure comes first: hasMore may still be true then, and the skeleton would hide the retry.
  // Once there are films, a failed page shows up in ListEnd below them.
  if (items.length === 0) {
    if (isFailed) return <LoadFailure onRetry={loadMore} />
    if (hasMore) return <FeedSkeleton />
    return <ErrorView type={ErrorViewType.FACE_SWAP_List_PAGE_EMPTY} imageSize="large" />
  }
  return (
    <>
      <MasonryGrid
        data={items}
        scrollRef={scrollRef}
        active={isActive}
        onScroll={handleScroll}
        renderer={(template, index, width) => (
          <Seen data-id={template.id} observer={observer}>
            <TemplateCard
              template={template}
              width={width}
              position={index + 1}
              onOpen={() => open(template)}
              onCreate={() => create(template)}
            />
          </Seen>
        )}
      />
      <ListEnd hasMore={hasMore} isLoading={isLoading} isFailed={isFailed} onRetry={loadMore} />
    </>
  )
}
