import { useEffect } from 'react'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { useApp } from '#/domain/apps/liveApps'
import { AppFormProvider } from '#/domain/forms/run/AppFormProvider'
import { AppHistoryButton } from '#/domain/runs/results/AppHistoryButton'
import { ResultsPanel } from '#/domain/runs/results/ResultsPanel'
import { AppSessionProvider, useSessionStore } from '#/domain/runs/session/useAppSession'
import type { Publication } from '#/foundation/api/records/apps'
import { RUN_BUTTON_CLASSES } from '#/foundation/markers'
import { addProduct } from '#/foundation/pageServices/namePage'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { classNames } from '#/ui-kit/classNames'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { usePageTitle } from '#/ui-kit/feedback/ScreenName'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { ClosePage } from '#/wide-kit/ClosePage'
import page from '#/wide-kit/page.module.css'
import type { AppDetailPageProps } from '../page/AppDetailPage'
import { AppGenerateButton } from '../page/AppGenerateButton'
import { AppRunForm } from '../page/AppRunForm'
import { useUploadReports } from '../page/useUploadReports'
import styles from './AppPage.module.css'

/** One app: its form, and beside it what was made with it. A drawer over the list, or a page of its own. */
export function AppPage({ pubId, preloadData, initParam, needReplaceParam }: AppDetailPageProps) {
  return (
    <AppSessionProvider init={{ app: preloadData, initParam, needReplaceParam }}>
      <TrackingParamsProvider value={{ generatePlace: 'detail' }}>
        <LoadedApp pubId={pubId} />
      </TrackingParamsProvider>
    </AppSessionProvider>
  )
}

function LoadedApp({ pubId }: Pick<AppDetailPageProps, 'pubId'>) {
  const store = useSessionStore()
  const app = useApp(useSessionStore(state => state.app))
  const hasFailed = useSessionStore(state => state.inited && !state.isLoading && !state.app)

  useEffect(() => void store.getState().load(pubId), [store, pubId])

  if (hasFailed) return <ErrorView type={ErrorViewType.CREATOR_DETAIL_PAGE_EMPTY} />
  return app ? <AppBody app={app} /> : <Spinner />
}

const stayHere = { staysHere: true }

function AppBody({ app }: { app: Publication }) {
  const uploadReports = useUploadReports(app)
  const { title } = app.seo ?? {}
  usePageTitle(title && addProduct(title))
  return (
    <AppFormProvider form={useSessionStore()} origin="detail">
      <div className={classNames(page.page, page.columns)}>
        <ClosePage id={PopupId.AppDetailPage} />
        <div>
          <h1 className={page.title}>{app.resource.name}</h1>
          <ScreenLink to={PopupId.PersonalPopup} params={{ user: app.user }} className={styles.author}>
            {app.user.userName}
          </ScreenLink>
        </div>
        <div className={styles.form}>
          <AppRunForm look="wide" appDetail={app} uploadReports={uploadReports} />
          <AppGenerateButton className={RUN_BUTTON_CLASSES} runOptions={stayHere} />
          <AppHistoryButton />
          <ResultsPanel />
        </div>
      </div>
    </AppFormProvider>
  )
}
