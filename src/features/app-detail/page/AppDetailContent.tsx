/*
 * Puts the page of an app together: header, sample, form, further sections and the bottom bar, all
 * inside one form provider. The session store of the surrounding page is that form, so what is
 * chosen in the middle of the page is what the bar at its foot acts on. Two checks for lasting
 * obstacles shape the layout: one adds other apps above the form, the other makes room under the
 * install banner. One flag swaps the card for the full-width sample and restyles the header to
 * match.
 */
import { isVideoCategory } from '#/domain/apps/model/appCategory'
import { AppFormProvider } from '#/domain/forms/run/AppFormProvider'
import { InstallBanner } from '#/domain/install/InstallBanner'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { VideoResolution } from '#/foundation/config/formConstants'
import { platform } from '#/foundation/platform/platform'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { classNames } from '#/ui-kit/classNames'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { AppAbout } from './AppAbout'
import type { AppDetailBodyProps } from './AppDetailBodyProps'
import { AppDetailBottomBar } from './AppDetailBottomBar'
import { AppDetailCard, SampleMediaCard } from './AppDetailCard'
import styles from './AppDetailContent.module.css'
import { AppDetailHeader } from './AppDetailHeader'
import { AppRunForm } from './AppRunForm'
import { RunnableApps } from './RunnableApps'
import { useLastingObstacle } from './useLastingObstacle'
import { useUploadReports } from './useUploadReports'

/** Who can't pay for a sharper film, or for two, can still run the app. */
const SMALLEST_RUN = { resultCount: 1, videoResolution: VideoResolution.SD }

/** For those whom a search engine has led here. */
const loadSearchSections = () =>
  import('./search/AppSearchSections').then(m => ({ default: m.AppSearchSections }))
/**
 * Made once, outside the component: a lazy component created during a render would be a new type
 * each time, and React would mount it afresh.
 */
const AppSearchSections = createLazyComponent(loadSearchSections)

/** The usual page of an app: an example, the form, and the bar that runs it. */
export function AppDetailContent({
  appDetail,
  card,
  goBack,
  trackInfo,
  aiRecTraceInfo,
  isPictureFirst = false,
}: AppDetailBodyProps) {
  // One set of reports serves both the form and the bottom bar, so both work with the same object.
  const uploadReports = useUploadReports(appDetail, aiRecTraceInfo)
  const form = useSessionStore()
  // Strictly false: an undefined answer does not count as a page of its own, and the search
  // sections stay away.
  const isRoutePage = useInPopup() === false
  const isRunnable = !useLastingObstacle(SMALLEST_RUN)
  // Asked without the smallest run, so this can find an obstacle where the line above finds none.
  // Any obstacle here lifts the banner from 70 to 120.
  const hasTips = useLastingObstacle() !== undefined
  return (
    <AppFormProvider form={form} origin="detail">
      <div className={styles.page}>
        <AppDetailHeader isOnPicture={isPictureFirst} appDetail={appDetail} goBack={goBack} />
        <main className={classNames(styles.content, isPictureFirst && styles.pictureFirst)}>
          {isPictureFirst ? <SampleMediaCard data={card} /> : <AppDetailCard data={card} />}
          {!isRunnable && <RunnableApps app={appDetail} />}
          <AppRunForm appDetail={appDetail} uploadReports={uploadReports} />
          <AppAbout card={card} />
          {isRoutePage && !platform.isInApp && card.seo?.keyFeatures && (
            <AppSearchSections card={card} isVideo={isVideoCategory(card.resource.appCategory)} />
          )}
        </main>
        <AppDetailBottomBar appDetail={appDetail} trackInfo={trackInfo} uploadReports={uploadReports} />
        <InstallBanner lift={hasTips ? 120 : 70} />
      </div>
    </AppFormProvider>
  )
}
