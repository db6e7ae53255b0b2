import { useEffect, useRef, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import { useLikeGuideBeforeGenerate } from '#/domain/apps/likeGuide/useLikeGuideBeforeGenerate'
import { useIsAppLocked } from '#/domain/apps/useIsAppLocked'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import { LockedFilterTips } from '#/features/app-detail/form/LockedFilterTips'
import { ThemeMode } from '#/foundation/util/ThemeMode'
import { classNames } from '#/ui-kit/classNames'
import { Header } from '#/ui-kit/controls/Header'
import { MobileVideoPlayer, type MobileVideoPlayerHandle } from '#/ui-kit/media/MobileVideoPlayer'
import type { AppDetailBodyProps } from './AppDetailBodyProps'
import { AppGenerateButton } from './AppGenerateButton'
import { useFilmDefaults } from './useFilmDefaults'
import { useIsCovered } from './useIsCovered'
import styles from './VideoDetailContent.module.css'
import { VideoDetailSideBar } from './VideoDetailSideBar'

/** The page of a short film: the film fills the screen, its form opens over it. */
export function VideoDetailContent({ appDetail, card, goBack, trackInfo }: AppDetailBodyProps) {
  const playerRef = useRef<MobileVideoPlayerHandle>(null)
  const [isSeeking, setIsSeeking] = useState(false)
  const isLocked = useIsAppLocked(appDetail)
  const likeGuide = useLikeGuideBeforeGenerate(Number(appDetail.generateTotal ?? 0), 'appDetail')
  const isCovered = useIsCovered()
  useFilmDefaults()

  useEffect(() => {
    if (!isCovered) return
    const player = playerRef.current
    player?.pause()
    return () => player?.play()
  }, [isCovered])

  const [sample] = card.samples
  return (
    <div className={styles.page} data-tone="night">
      <Header
        onBack={goBack}
        className={styles.header}
        end={<TaskEntranceButton themeColor={ThemeMode.DARK} color="var(--white)" />}
      />
      {sample && <ColorBackdrop src={sample.coverImage} className={styles.backdrop} />}
      <div className={styles.stage}>
        <div className={styles.film}>
          {sample && (
            <MobileVideoPlayer
              ref={playerRef}
              src={sample.sampleImg}
              poster={sample.coverImage}
              loop
              isAutoPlay
              showOnlyProgressBar
              onDragStatusChange={setIsSeeking}
              onPlayStatusChange={isPlaying => {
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
    </div>
  )
}
