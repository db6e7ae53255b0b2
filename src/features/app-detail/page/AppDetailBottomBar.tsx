/*
 * Draws the footer of an app's page, with buttons to like the app, open its comments and run it.
 * The like action comes from the session store, while the counts and the liked state come from the
 * appDetail prop, so they change on screen when the parent passes a new record. The like guide
 * spans the bubble and the generate button.
 */
import { useLikeGuideBeforeGenerate } from '#/domain/apps/likeGuide/useLikeGuideBeforeGenerate'
import { GroupPhotoFacePicker } from '#/domain/forms/run/groupPhoto/GroupPhotoFacePicker'
import type { UploadReports } from '#/domain/forms/run/images/uploadReports'
import { openAppComments } from '#/domain/posts/comments/openAppComments'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { RunObstacleTips } from '#/features/app-detail/form/RunObstacleTips'
import type { Publication } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { MarkerClass } from '#/foundation/markers'
import { classNames } from '#/ui-kit/classNames'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { LikeHeart } from '#/ui-kit/controls/LikeHeart'
import { LikeGuideBubble } from '#/ui-kit/feedback/LikeGuideBubble'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './AppDetailBottomBar.module.css'
import { AppGenerateButton } from './AppGenerateButton'
import type { TrackInfo } from './useRunButton'

const ICON_PX = 24

interface AppDetailBottomBarProps {
  appDetail: Publication
  /**
   * Passed on to the generate button and used nowhere else in this bar.
   */
  trackInfo?: TrackInfo
  /**
   * Supplied by the parent and spread into the face picker, whereas AppDetailSheetBody builds its
   * own.
   */
  uploadReports: UploadReports
}

/** Stays at the bottom of an app's page: keep the app, talk about it, run it. */
export function AppDetailBottomBar({ appDetail, trackInfo, uploadReports }: AppDetailBottomBarProps) {
  // Taken from the session, so the bar has to be rendered inside an AppSessionProvider.
  const likeApp = useSessionStore(state => state.likeApp)
  // Names the same source as the generate button below; change the two together. A missing total
  // counts as 0 and not as NaN.
  const likeGuide = useLikeGuideBeforeGenerate(Number(appDetail.generateTotal ?? 0), 'appDetail')
  // The comment count defaults to 0 when undefined and is shown as it is; favoriteTotal is
  // converted with Number where it is used.
  const { favoriteTotal, isFavored, commentTotalNum = 0 } = appDetail

  return (
    <footer className={styles.footer}>
      <GroupPhotoFacePicker {...uploadReports} />
      <RunObstacleTips className={styles.lock} />
      <div className={classNames(MarkerClass.appDetailBottom, styles.bar)}>
        {likeGuide.shouldShowLikeGuideBubble && (
          <div className={styles.guide}>
            <LikeGuideBubble onDismiss={likeGuide.onBubbleDismiss} />
          </div>
        )}
        <button type="button" className={styles.count} aria-pressed={isFavored} onClick={likeApp}>
          <LikeHeart isLiked={isFavored} size={ICON_PX} />
          <CompactNumber num={Number(favoriteTotal ?? 0)} />
        </button>
        <button type="button" className={styles.count} onClick={() => openAppComments(appDetail)}>
          <SvgIcon icon="base-comment" size={ICON_PX} aria-label={i18n.get('Comment_Title')} />
          <CompactNumber num={commentTotalNum} />
        </button>
        <AppGenerateButton
          ref={likeGuide.generateBtnRef}
          className={styles.create}
          source="appDetail"
          trackInfo={trackInfo}
          onBeforeGenerate={likeGuide.onBeforeGenerate}
        />
      </div>
    </footer>
  )
}
