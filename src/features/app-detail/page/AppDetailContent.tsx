import { AppFormProvider } from '#/features/app-detail/form/AppFormProvider'
import type { AppDetailBodyProps } from './AppDetailBodyProps'
import { AppDetailBottomBar } from './AppDetailBottomBar'
import { AppDetailCard } from './AppDetailCard'
import styles from './AppDetailContent.module.css'
import { AppDetailHeader } from './AppDetailHeader'
import { AppRunForm } from './AppRunForm'
import { useUploadReports } from './useUploadReports'

/** The usual page of an app: an example, the form, and the bar that runs it. */
export function AppDetailContent({ appDetail, card, goBack, trackInfo, aiRecTraceInfo }: AppDetailBodyProps) {
  const uploadReports = useUploadReports(appDetail, aiRecTraceInfo)
  return (
    <AppFormProvider origin="detail">
      <div className={styles.page}>
        <AppDetailHeader appDetail={appDetail} goBack={goBack} />
        <main className={styles.content}>
          <AppDetailCard data={card} />
          <AppRunForm appDetail={appDetail} uploadReports={uploadReports} />
        </main>
        <AppDetailBottomBar appDetail={appDetail} trackInfo={trackInfo} uploadReports={uploadReports} />
      </div>
    </AppFormProvider>
  )
}
