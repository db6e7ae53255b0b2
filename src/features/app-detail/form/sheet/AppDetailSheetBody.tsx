/*
 * Draws an app's form and the bar that runs it from the session store of the surrounding provider,
 * so it serves a sheet with its own session as well as one that borrows a session.
 * AppDetailSheetBody chooses between nothing, an error view and the form. RunSheet is mounted only
 * with an app at hand, so its hooks can rely on one. There the store goes to the form provider,
 * and the like guide links its bubble to the generate button.
 */
import { useUserType } from '#/account/useCreditsStore'
import { useLikeGuideBeforeGenerate } from '#/domain/apps/likeGuide/useLikeGuideBeforeGenerate'
import { useApp } from '#/domain/apps/liveApps'
import { AppFormProvider } from '#/domain/forms/run/AppFormProvider'
import { GroupPhotoFacePicker } from '#/domain/forms/run/groupPhoto/GroupPhotoFacePicker'
import { LazyAppForm } from '#/domain/forms/run/LazyAppForm'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { AppGenerateButton } from '#/features/app-detail/page/AppGenerateButton'
import type { RunButtonOptions } from '#/features/app-detail/page/useRunButton'
import { useUploadReports } from '#/features/app-detail/page/useUploadReports'
import type { Publication } from '#/foundation/api/records/apps'
import { PUBLISHED } from '#/foundation/api/records/published'
import type { VideoResolution } from '#/foundation/config/formConstants'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { LikeHeart } from '#/ui-kit/controls/LikeHeart'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LikeGuideBubble } from '#/ui-kit/feedback/LikeGuideBubble'
import { ResultCountPicker } from '../ResultCountPicker'
import { RunObstacleTips } from '../RunObstacleTips'
import { VideoResolutionPicker } from '../VideoResolutionPicker'
import styles from './AppDetailSheetBody.module.css'
import { AppInfoHeader } from './AppInfoHeader'
import { isSimpleForm } from './isSimpleForm'

const HEART_PX = 20

/**
 * The picked props are handed on to the generate button; source also goes to the like guide, so
 * both name the same place.
 */
export interface AppDetailSheetBodyProps
  extends Pick<RunButtonOptions, 'source' | 'runOptions' | 'isVideoFullscreen'> {
  onClose: () => void
  aiRecTraceInfo?: string
  initResolution?: VideoResolution
  /** Leaves out the app's name, its author and the heart. */
  onlyFormShow?: boolean
  className?: string
}

/** An app's form in a sheet, with the button that runs it. */
export function AppDetailSheetBody(props: AppDetailSheetBodyProps) {
  // Until this is true, a missing app or an unfit form is not treated as an error.
  const inited = useSessionStore(state => state.inited)
  const appDetail = useApp(useSessionStore(state => state.app))
  const problem = useSessionStore(state => state.problem)
  // Judged on the complete form, not on formNode. The selector returns a boolean, so edits that
  // leave the answer unchanged cause no render through it.
  const isSimple = useSessionStore(state => isSimpleForm(state.completeFormNode))

  // Once loading is over there are three grounds for the error view: no app, a form too large for
  // a sheet, or a state other than PUBLISHED. A form with two item types outside the list in
  // isSimpleForm gives 2, which is more than 1, and ends here even if the app is published.
  if (inited && (!appDetail || !isSimple || appDetail.resource.state !== PUBLISHED)) {
    return <ErrorView type={ErrorViewType.CREATOR_DETAIL_EMPTY} propTitle={problem} />
  }
  // Before loading ends, a missing app renders nothing, while an app already known shows its form
  // without the checks above.
  return appDetail && <RunSheet {...props} appDetail={appDetail} />
}

function RunSheet({
  appDetail,
  source = 'appCard',
  runOptions,
  onClose,
  aiRecTraceInfo = '',
  initResolution,
  onlyFormShow = false,
  isVideoFullscreen = false,
  className,
}: AppDetailSheetBodyProps & { appDetail: Publication }) {
  const { userType } = useUserType()
  // Without a selector this is the store itself, which AppFormProvider takes as its form. The
  // calls below each subscribe to a single field.
  const form = useSessionStore()
  const formNode = useSessionStore(state => state.formNode)
  const completeFormNode = useSessionStore(state => state.completeFormNode)
  const emptyIds = useSessionStore(state => state.emptyIds)
  const changeFormNode = useSessionStore(state => state.changeFormNode)
  const likeApp = useSessionStore(state => state.likeApp)
  // Spread into both the form and the face picker, so uploads made in either carry the same app
  // and trace.
  const uploadReports = useUploadReports(appDetail, aiRecTraceInfo)
  const { resource, generateTotal, favoriteTotal, isFavored } = appDetail
  // A missing total counts as 0; without the fallback Number(undefined) would give NaN. The result
  // has to be wired completely: the ref and onBeforeGenerate to the generate button, the flag and
  // onBubbleDismiss to the bubble.
  const likeGuide = useLikeGuideBeforeGenerate(Number(generateTotal ?? 0), source)

  return (
    <AppFormProvider form={form} origin="half-direct">
      <div className={classNames(styles.sheet, className)}>
        <AppInfoHeader
          data={appDetail}
          onlyFormShow={onlyFormShow}
          isVideoFullscreen={isVideoFullscreen}
          onClose={onClose}
        />
        <div className={styles.form}>
          <LazyAppForm
            data={formNode}
            completeFormNode={completeFormNode}
            changeFormNode={changeFormNode}
            emptyIds={emptyIds}
            {...uploadReports}
          />
          <div className={styles.options}>
            <VideoResolutionPicker
              userType={userType}
              appCategory={resource.appCategory}
              initResolution={initResolution}
            />
            <ResultCountPicker />
          </div>
        </div>
        <GroupPhotoFacePicker {...uploadReports} />
        <RunObstacleTips className={styles.lock} />
        <footer className={styles.bar}>
          {likeGuide.shouldShowLikeGuideBubble && (
            <div className={styles.guide}>
              <LikeGuideBubble onDismiss={likeGuide.onBubbleDismiss} />
            </div>
          )}
          {!onlyFormShow && (
            <Button type="outline" size="large" aria-pressed={isFavored} onClick={likeApp}>
              <span className={styles.like}>
                <LikeHeart isLiked={isFavored} size={HEART_PX} />
                <CompactNumber num={Number(favoriteTotal ?? 0)} />
              </span>
            </Button>
          )}
          <AppGenerateButton
            ref={likeGuide.generateBtnRef}
            className={styles.create}
            source={source}
            runOptions={runOptions}
            isVideoFullscreen={isVideoFullscreen}
            onBeforeGenerate={likeGuide.onBeforeGenerate}
          />
        </footer>
      </div>
    </AppFormProvider>
  )
}
