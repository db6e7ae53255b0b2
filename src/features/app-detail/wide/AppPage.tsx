import { useEffect } from 'react'
import { useIsLogin } from '#/account/useUserStore'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { useApp } from '#/domain/apps/liveApps'
import { AppFormProvider } from '#/domain/forms/run/AppFormProvider'
import { AppSessionProvider, useAppSession, useSessionStore } from '#/domain/runs/session/useAppSession'
import type { Publication } from '#/foundation/api/records/apps'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { appImageUrl } from '#/foundation/media/assetUrls'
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
export function AppPage({ pubId, preloadData }: AppDetailPageProps) {
  return (
    <AppSessionProvider init={{ app: preloadData }}>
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

const stayHere = { showResult: () => {} }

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
          <AppResults />
        </div>
        <div className={styles.form}>
          <AppRunForm appDetail={app} uploadReports={uploadReports} />
          <AppGenerateButton runOptions={stayHere} />
        </div>
      </div>
    </AppFormProvider>
  )
}

const urlOf = ({ appId, appVersionId, image }: ResultImage) => appImageUrl(appId, appVersionId, image)

/** What the user has made with the app; what is on its way stands first. */
function AppResults() {
  const isLogin = useIsLogin()
  const { app, results, loadMoreResults } = useAppSession()
  useEffect(() => {
    if (isLogin) void loadMoreResults()
  }, [isLogin, loadMoreResults])
  return (
    <ul className={styles.results}>
      {results.items.map(result => (
        <li key={result.id ?? result.traceId}>
          {result.id ? <img src={urlOf(result)} alt={app?.name} /> : <Spinner />}
        </li>
      ))}
    </ul>
  )
}
