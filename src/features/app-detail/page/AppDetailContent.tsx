import { isVideoCategory } from '#/domain/apps/model/appCategory'
import { AppFormProvider } from '#/domain/forms/run/AppFormProvider'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { useRunObstacle } from '#/domain/runs/start/useRunObstacle'
import { platform } from '#/foundation/platform/platform'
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
import { useUploadReports } from './useUploadReports'

/** Stands far down, and only in browsers. */
const loadSearchSections = () =>
  import('./search/AppSearchSections').then(m => ({ default: m.AppSearchSections }))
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
  const uploadReports = useUploadReports(appDetail, aiRecTraceInfo)
  const form = useSessionStore()
  const obstacle = useRunObstacle(appDetail, Number(appDetail.resource.cost ?? 0))
  return (
    <AppFormProvider form={form} origin="detail">
      <div className={styles.page}>
        <AppDetailHeader isOnPicture={isPictureFirst} appDetail={appDetail} goBack={goBack} />
        <main className={classNames(styles.content, isPictureFirst && styles.pictureFirst)}>
          {isPictureFirst ? <SampleMediaCard data={card} /> : <AppDetailCard data={card} />}
          {obstacle && <RunnableApps app={appDetail} />}
          <AppRunForm appDetail={appDetail} uploadReports={uploadReports} />
          <AppAbout card={card} />
          {!platform.isInApp && card.seo?.keyFeatures && (
            <AppSearchSections card={card} isVideo={isVideoCategory(card.resource.appCategory)} />
          )}
        </main>
        <AppDetailBottomBar appDetail={appDetail} trackInfo={trackInfo} uploadReports={uploadReports} />
      </div>
    </AppFormProvider>
  )
}
