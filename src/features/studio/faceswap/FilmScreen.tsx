/*
 * Shows films in a vertical swiper, with a header, a face picker and a swap button for the one
 * that is open. All films share one reel: a swipe turns the reel and sets the open id, from which
 * the template, its lock and its actions are derived. The outer component only provides the
 * tracking parameters, so the hooks of the inner one run inside that provider.
 */
import { useEffect, useState } from 'react'
import { useStore } from 'zustand'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { UseLimitVipBadge } from '#/domain/apps/cards/UseLimitVipBadge'
import { LockedFilterTips } from '#/domain/plans/LockedFilterTips'
import { ReportResourceType } from '#/domain/posts/model/reportReasons'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { createShareActions } from '#/domain/share/createShareActions'
import type { Id } from '#/foundation/api/records/common'
import type { FaceSwapTemplate } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import type { PagedList } from '#/foundation/state/pagedList'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { Header } from '#/ui-kit/controls/Header'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { VerticalVideoSwiper } from '#/ui-kit/lists/VerticalVideoSwiper'
import { createReel } from './createReel'
import { FacePicker } from './FacePicker'
import { Film } from './Film'
import { FilmControls } from './FilmControls'
import styles from './FilmScreen.module.css'
import { useTemplate } from './liveTemplates'
import { SwapButton, useIsTemplateLocked } from './SwapButton'
import { useFaceChoice } from './useFaceChoice'
import { useSwap } from './useSwap'

const ENDS = { first: 'FaceSwap_Swipe_First_Toast', last: 'FaceSwap_Swipe_Last_Toast' } as const

interface FilmScreenProps {
  /**
   * It should already hold the film of startId when the screen opens; otherwise the lookup finds
   * no film and the start index is -1.
   */
  films: PagedList<FaceSwapTemplate>
  /** Where to begin. */
  startId: Id
  galleryId?: Id
  /** How events name the screen that a run starts from. */
  generatePlace: 'detail' | 'direct'
  /** Made from a video of the user's own, whatever its record says. */
  isOwn?: boolean
  onBack: () => void
  onLoadMore?: () => void
  /** Another film has arrived. */
  onTurn?: (film: FaceSwapTemplate) => void
}

/** Films that fill the screen, one below the other, and what is needed to play in them. */
export function FilmScreen({ galleryId, generatePlace, ...props }: FilmScreenProps) {
  return (
    <TrackingParamsProvider value={{ galleryId, generatePlace }}>
      <Films {...props} />
    </TrackingParamsProvider>
  )
}

function Films({
  films,
  startId,
  isOwn = false,
  onBack,
  onLoadMore = () => {},
  onTurn,
}: Omit<FilmScreenProps, 'galleryId' | 'generatePlace'>) {
  // The function itself is passed as initializer, so one reel is made for the screen and kept. A
  // new one on a later render would know none of the attached videos.
  const [reel] = useState(createReel)
  const [openId, setOpenId] = useState(startId)
  // Taken from the reel's store, so the screen renders again when the open video changes; the
  // controls wait until there is one.
  const video = useStore(reel.open, state => state.film)
  const template = useTemplate(films.items.find(({ id }) => id === openId))
  const isLocked = useIsTemplateLocked(template)
  // The choice is held here and not in each film, so a face once chosen stays chosen while the
  // user swipes on.
  const choice = useFaceChoice()
  // No callback is passed, unlike in FaceSheet, so this component neither closes nor opens a popup
  // when a run has begun.
  const { isRunning, swap } = useSwap()

  // React runs the effects of children before those of their parent, so films rendered in the
  // first pass are already attached when the reel turns to the first one.
  useEffect(() => reel.turnTo(startId), [reel, startId])

  // The reel is turned here directly, because the effect above follows startId and does not notice
  // a swipe. The id, set next, moves the header and footer to the same film.
  function turnTo(film: FaceSwapTemplate) {
    reel.turnTo(film.id)
    setOpenId(film.id)
    onTurn?.(film)
  }

  // An upload blocks the swap button just as a running swap does, so a run cannot start with the
  // face chosen before. The controls carry the film's id as key because they keep the element they
  // were mounted with.
  return (
    <div className={styles.screen} data-tone="night">
      <h1 hidden>{template?.name || i18n.get('Studio_Faceswap_Title')}</h1>
      <VerticalVideoSwiper
        list={films}
        startIndex={films.items.findIndex(({ id }) => id === startId)}
        onLoadMore={onLoadMore}
        onChange={turnTo}
        endTexts={ENDS}
        renderItem={(film, isOpen) => <Film template={film} reel={reel} isOpen={isOpen} />}
      />
      <Header
        className={styles.header}
        onBack={onBack}
        end={
          <>
            {isLocked && <UseLimitVipBadge />}
            {template && !isOwn && <FilmActions template={template} />}
            <TaskEntranceButton themeColor="dark" color="var(--white)" />
          </>
        }
      />
      <footer className={styles.foot}>
        {video && template && <FilmControls key={template.id} video={video} />}
        {isLocked && template && (
          <LockedFilterTips count={template.generateTotal} downloadTotal={template.downloadTotal} />
        )}
        <FacePicker choice={choice} />
        <SwapButton
          template={template}
          isBusy={isRunning || choice.sending !== undefined}
          onClick={() => template && void swap({ template, face: choice.face })}
        />
      </footer>
    </div>
  )
}

/** Films of one's own are nobody else's business. */
function FilmActions({ template: { id, source } }: { template: FaceSwapTemplate }) {
  // A missing source differs from 0 as well and hides the actions. Where the caller sets isOwn,
  // this component is not rendered and the record is not asked.
  if (source !== 0) return null

  function report() {
    openStack(PopupId.ReportContentPopup, {
      type: ReportResourceType.App,
      resourceId: id,
      isNSFW: true,
      colorMode: 'dark',
    })
  }

  function share() {
    // This shares the open film by its id, whereas the feed's button shares the page without
    // naming a film.
    void createShareActions().shareFaceSwapPage({
      shareWay: 'poster',
      faceSwapId: id,
      imageSrc: '',
      desc: '',
      shareOrigin: 'faceswap',
      ability_name: StudioTool.FaceSwap,
    })
  }

  // Reporting depends on its popup being built; sharing has no such condition.
  return (
    <>
      {isScreenBuilt(PopupId.ReportContentPopup) && (
        <HeaderButton
          icon="base-report"
          aria-label={i18n.get('PostDetails_More_Report_Action')}
          onClick={report}
        />
      )}
      <HeaderButton icon="base-share" aria-label={i18n.get('Business_Share_Action')} onClick={share} />
    </>
  )
}
