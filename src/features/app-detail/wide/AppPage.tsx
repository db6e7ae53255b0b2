import { useEffect } from 'react'
import { useIsLogin } from '#/account/useUserStore'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { useApp } from '#/domain/apps/liveApps'
import { AppFormProvider } from '#/domain/forms/run/AppFormProvider'
import { AppSessionProvider, useAppSession, useSessionStore } from '#/domain/runs/session/useAppSession'
import type { Publication } from '#/foundation/api/records/apps'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import type { AppDetailPageProps } from '../page/AppDetailPage'
import { AppGenerateButton } from '../page/AppGenerateButton'
import { AppRunForm } from '../page/AppRunForm'
import { useUploadReports } from '../page/useUploadReports'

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
  return (
    <AppFormProvider form={useSessionStore()} origin="detail">
      <h1>{app.resource.name}</h1>
      <ScreenLink to={PopupId.PersonalPopup} params={{ user: app.user }}>
        {app.user.userName}
      </ScreenLink>
      <div style={{ display: 'grid', gridTemplateColumns: '400px 1fr', gap: 24 }}>
        <div>
          <AppRunForm appDetail={app} uploadReports={uploadReports} />
          <AppGenerateButton runOptions={stayHere} />
        </div>
        <AppResults />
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
    <ul>
      {results.items.map(result => (
        <li key={result.id ?? result.traceId}>
          {result.id ? <img src={urlOf(result)} alt={app?.name} width={240} /> : <Spinner />}
        </li>
      ))}
    </ul>
  )
}
