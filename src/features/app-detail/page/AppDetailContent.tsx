import { AppFormProvider } from '#/features/app-detail/form/AppFormProvider'
import { classNames } from '#/ui-kit/classNames'
import type { AppDetailBodyProps } from './AppDetailBodyProps'
import { AppDetailBottomBar } from './AppDetailBottomBar'
import { AppDetailCard, SampleMediaCard } from './AppDetailCard'
import styles from './AppDetailContent.module.css'
import { AppDetailHeader } from './AppDetailHeader'
import { AppRunForm } from './AppRunForm'
import { useUploadReports } from './useUploadReports'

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
  return (
    <AppFormProvider origin="detail">
      <div className={styles.page}>
        <AppDetailHeader isOnPicture={isPictureFirst} appDetail={appDetail} goBack={goBack} />
        <main className={classNames(styles.content, isPictureFirst && styles.pictureFirst)}>
          {isPictureFirst ? <SampleMediaCard data={card} /> : <AppDetailCard data={card} />}
          <AppRunForm appDetail={appDetail} uploadReports={uploadReports} />
        </main>
        <AppDetailBottomBar appDetail={appDetail} trackInfo={trackInfo} uploadReports={uploadReports} />
      </div>
    </AppFormProvider>
  )
}
