/*
 * Builds a film's page around the first sample of its card and prepares the form that the generate
 * button works with. One like guide serves two places: the side bar shows its bubble, and the
 * generate button calls it before a run. The player reports seeking to the page, which fades the
 * title meanwhile, and the page pauses the player through a ref while something covers it. The
 * starting picture and resolution go into the session store through a hook that draws nothing.
 */
import { useEffect, useRef, useState } from 'react'
import { useStore } from 'zustand'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { tracker } from '#/analytics/tracker'
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import { useLikeGuideBeforeGenerate } from '#/domain/apps/likeGuide/useLikeGuideBeforeGenerate'
import { getQuickUploadCnet } from '#/domain/apps/model/getQuickUploadCnet'
import { useIsAppLocked } from '#/domain/apps/useIsAppLocked'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { InstallBanner } from '#/domain/install/InstallBanner'
import { LockedFilterTips } from '#/domain/plans/LockedFilterTips'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { videoResolutionRules } from '#/foundation/config/formConstants'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { useIsCovered } from '#/navigation/useIsCovered'
import { classNames } from '#/ui-kit/classNames'
import { Header } from '#/ui-kit/controls/Header'
import { TouchVideoPlayer, type TouchVideoPlayerHandle } from '#/ui-kit/media/TouchVideoPlayer'
import type { AppDetailBodyProps } from './AppDetailBodyProps'
import { AppGenerateButton } from './AppGenerateButton'
import styles from './VideoDetailContent.module.css'
import { VideoDetailSideBar } from './VideoDetailSideBar'

const { isVideoResolutionApp, defaultVideoResolution } = videoResolutionRules

/** The page of a short film: the film fills the screen, its form opens over it. */
export function VideoDetailContent({ appDetail, card, goBack, trackInfo }: AppDetailBodyProps) {
  const playerRef = useRef<TouchVideoPlayerHandle>(null)
  const [isSeeking, setIsSeeking] = useState(false)
  const isLocked = useIsAppLocked(appDetail)
  // The total may be missing or come as a text, so it is turned into a number first, with 0 for a
  // missing one.
  const likeGuide = useLikeGuideBeforeGenerate(Number(appDetail.generateTotal ?? 0), 'appDetail')
  const isCovered = useIsCovered()
  useFilmDefaults()

  // Pauses the film once the page is covered. The cleanup runs when the cover goes and starts the
  // film again, unless the user prefers less motion. The player is kept in a constant so that the
  // cleanup resumes the same one that was paused.
  useEffect(() => {
    if (!isCovered) return
    const player = playerRef.current
    player?.pause()
    return () => {
      if (!wantsLessMotion()) player?.play()
    }
  }, [isCovered])

  // Undefined for a card without samples; the page then keeps its header, side bar and footer but
  // has neither backdrop nor player.
  const [sample] = card.samples
  return (
    <div className={styles.page} data-tone="night">
      <Header
        onBack={goBack}
        className={styles.header}
        end={<TaskEntranceButton themeColor="dark" color="var(--white)" />}
      />
      {sample && <ColorBackdrop src={sample.coverImage} className={styles.backdrop} />}
      <div className={styles.stage}>
        <div className={styles.film}>
          {sample && (
            <TouchVideoPlayer
              ref={playerRef}
              src={sample.sampleImg}
              poster={sample.coverImage}
              loop
              isAutoPlay
              showOnlyProgressBar
              onDragStatusChange={setIsSeeking}
              onPlayStatusChange={isPlaying => {
                // Starts are counted here, pauses are not.
                if (isPlaying) tracker.action.video_play_click({ template_id: appDetail.id })
              }}
              onMuteStatusChange={isMuted =>
                tracker.action.mute_button_click({ current_state: isMuted ? 'mute' : 'non-mute' })
              }
              onFullscreenChange={isFull =>
                tracker.action.video_full_screen_click({ current_state: isFull ? 'full' : 'non-full' })
              }
            />
          )}
          <VideoDetailSideBar appDetail={appDetail} likeGuide={likeGuide} />
        </div>
      </div>
      <footer className={styles.footer}>
        <h1 className={classNames(styles.name, isSeeking && styles.faint)}>
          <bdi>{appDetail.name}</bdi>
        </h1>
        {isLocked && (
          <LockedFilterTips
            count={appDetail.generateTotal}
            downloadTotal={appDetail.downloadTotal}
            appDetail={appDetail}
          />
        )}
        <AppGenerateButton
          ref={likeGuide.generateBtnRef}
          source="appDetail"
          trackInfo={trackInfo}
          isVideoFullscreen
          needOpenAppSlideDetailPopup
          onBeforeGenerate={likeGuide.onBeforeGenerate}
        />
      </footer>
      <InstallBanner lift={isLocked ? 176 : 110} />
    </div>
  )
}

/** A film's form is out of sight: it starts with the user's newest picture and the usual resolution. */
function useFilmDefaults(): void {
  // The store itself is needed besides the selected values: the effects read the form from it at
  // the moment they run, so a change of the form alone doesn't set them off again.
  const store = useSessionStore()
  const inited = useSessionStore(state => state.inited)
  const newestId = useStore(imageHistoryStore, state => state.firstDataId)
  const resolutionTest = useStore(commercialStore, state => state.defaultResolutionTest)

  // Fills the quick upload field once three things are there: an initialised session, a picture in
  // the history and a form with such a field. The id of the newest picture is a dependency, so a
  // later upload runs this again.
  useEffect(() => {
    const [newest] = imageHistoryStore.getState().data
    const { formNode, changeFormNode } = store.getState()
    const { cNetNode } = getQuickUploadCnet(formNode)
    // The id seen by this render must match the first entry in the store. If the history has moved
    // on in between, this run does nothing and leaves the work to the one that follows the new id.
    if (!inited || !newest || newest.id !== newestId || !cNetNode) return
    // What the user has chosen stays.
    const { id, imgData, dummyNode } = cNetNode
    // A picture without the suggested mark came from elsewhere and is kept. One that this effect
    // put in carries the mark, so a newer picture may still take its place.
    if (imgData && !dummyNode?.isSuggested) return
    changeFormNode({
      ...{ id, imgData: newest.filename, path: newest.path },
      dummyNode: { id, imageData: '', path: '', recentSelected: true, isSuggested: true },
    })
  }, [store, inited, newestId])

  // Kept apart from the picture, so that a new upload doesn't reset a resolution chosen meanwhile.
  // It runs again when the experiment's value changes, and apps of other categories keep their
  // resolution.
  useEffect(() => {
    const { app, setActiveResolution } = store.getState()
    if (isVideoResolutionApp(app?.resource.appCategory)) {
      setActiveResolution(defaultVideoResolution(resolutionTest))
    }
  }, [store, resolutionTest])
}
