import { AppFormProvider } from '#/features/app-detail/form/AppFormProvider'
import { classNames } from '#/ui-kit/classNames'
import type { AppDetailBodyProps } from './AppDetailBodyProps'
import { AppDetailBottomBar } from './AppDetailBottomBar'
import styles from './AppDetailContent.module.css'
import { AppDetailHeader } from './AppDetailHeader'
import { AppRunForm } from './AppRunForm'
import { SampleMediaCard } from './SampleMediaCard'
import { useUploadReports } from './useUploadReports'

/** The page of an app for a test group: the result fills the top of the screen, the header lies on it. */
export function AppDetailContentV2({
  appDetail,
  card,
  goBack,
  trackInfo,
  aiRecTraceInfo,
}: AppDetailBodyProps) {
  const uploadReports = useUploadReports(appDetail, aiRecTraceInfo)
  return (
    <AppFormProvider origin="detail">
      <div className={styles.page}>
        <AppDetailHeader isOnPicture appDetail={appDetail} goBack={goBack} />
        <main className={classNames(styles.content, styles.pictureFirst)}>
          <SampleMediaCard data={card} />
          <AppRunForm appDetail={appDetail} uploadReports={uploadReports} />
        </main>
        <AppDetailBottomBar appDetail={appDetail} trackInfo={trackInfo} uploadReports={uploadReports} />
      </div>
    </AppFormProvider>
  )
}
