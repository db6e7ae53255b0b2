/*
 * Loads one app into the session around it and chooses what to show: an error, a skeleton, or one
 * of two page bodies. The outer component provides the session, and the inner one starts the load
 * in an effect, then follows the store as the answer arrives. Loading runs again when the id
 * changes, when the connection returns to an empty form, or when the user tries again. An
 * experiment group and the app's category together pick the body.
 */
import { useDeferredValue, useEffect } from 'react'
import { type StoreApi, useStore } from 'zustand'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { confirmAge } from '#/domain/apps/askIfGrownUp'
import { useApp } from '#/domain/apps/liveApps'
import { normalizeAppItem } from '#/domain/apps/model/appCards'
import { isShortFilm } from '#/domain/apps/model/appCategory'
import type { SessionState } from '#/domain/runs/session/SessionState'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import type { PublicationId, ShortId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { PageSkeleton } from '#/ui-kit/feedback/PageSkeleton'
import { useOnline } from '#/ui-kit/hooks/useOnline'
import { AppDetailContent } from './AppDetailContent'
import styles from './AppDetailContent.module.css'
import { type AppDetailPageProps, AppPageSession } from './AppPageSession'
import { useReportLeave } from './useReportLeave'
import { useTopComment } from './useTopComment'
import { VideoDetailContent } from './VideoDetailContent'

const PICTURE_FIRST_GROUPS = ['TestA', 'TestB']

/** The page of one app, as a popup over the feed or by its address. */
export function AppDetailPage(props: AppDetailPageProps) {
  return (
    <AppPageSession {...props}>
      <LoadedPage {...props} />
    </AppPageSession>
  )
}

/**
 * Separate from AppDetailPage because its hooks read the session that AppPageSession provides, and
 * a component cannot read a context it renders itself.
 */
function LoadedPage({ pubId, close, trackInfo, aiRecTraceInfo, topCommentId }: AppDetailPageProps) {
  const isRoutePage = useInPopup() === false
  const store = useSessionStore()
  const appDetail = useApp(useSessionStore(state => state.app))
  // All three are needed: before the first load inited is not yet set, and during a retry
  // isLoading is. Once the session holds an app, the page never counts as failed.
  const hasFailed = useSessionStore(state => state.inited && !state.isLoading && !state.app)
  // A page that comes later than its screen is drawn in small steps, too.
  const isDue = useDeferredValue(appDetail !== undefined)
  const displayTest = useStore(commercialStore, state => state.appDetailDisplayTest)
  const closePopup = usePopupBack(PopupId.AppDetailPage, '/')
  // An opener that passes its own close decides where back leads; the popup's way back is the
  // fallback.
  const goBack = close ?? closePopup

  useEffect(() => {
    loadApp(store, pubId, isRoutePage)
  }, [store, pubId, isRoutePage])
  // What was missed while the connection was lost comes when it is back.
  useOnline(() => {
    // A form that already has nodes is left as it is, so a short loss of connection does not load
    // it again. The state is read when the event comes, not from the last render.
    if (store.getState().formNode.length === 0) loadApp(store, pubId, isRoutePage)
  })

  // Whatever confirmAge returns becomes the cleanup of this effect, so it may return a function or
  // nothing, but not a promise.
  useEffect(() => confirmAge(appDetail?.bigDataTags), [appDetail?.bigDataTags])
  useReportLeave()
  useTopComment(appDetail, topCommentId)

  // Has to come before the skeleton: a failed load has no app either, and would otherwise show the
  // skeleton for good.
  if (hasFailed) return <MissingApp goBack={goBack} load={() => loadApp(store, pubId, isRoutePage)} />
  if (!appDetail || !isDue) return <PageSkeleton page="app" onBack={goBack} />

  const isPictureFirst = PICTURE_FIRST_GROUPS.includes(displayTest)
  // The experiment wins over the category: a short film in TestA gets the usual page with its
  // picture first, and in a group outside the list it gets the film page.
  const isFilm = isShortFilm(appDetail.resource.appCategory) && !isPictureFirst
  const Body = isFilm ? VideoDetailContent : AppDetailContent
  // The key mounts a new body for another app, so local state of the last one, such as a pressed
  // compare button, is not carried over.
  return (
    <Body
      key={appDetail.id}
      isPictureFirst={isPictureFirst}
      appDetail={appDetail}
      card={normalizeAppItem(appDetail)}
      goBack={goBack}
      trackInfo={trackInfo}
      aiRecTraceInfo={aiRecTraceInfo ?? appDetail.resource.aiRecTraceInfo}
    />
  )
}

/**
 * The promise is dropped on purpose: callers learn the result from the store's isLoading, app and
 * problem. The big data tag is asked for on a route page only.
 */
const loadApp = (store: StoreApi<SessionState>, id: PublicationId | ShortId, isRoutePage: boolean) =>
  void store.getState().load(id, { showCommentTotalNum: true, needBigDataTag: isRoutePage })

/** The app is gone, or could not be asked for. */
function MissingApp({ goBack, load }: { goBack: () => void; load: () => void }) {
  // With a problem text the user can try again. Without one the view is simply empty and offers no
  // retry.
  const problem = useSessionStore(state => state.problem)
  return (
    <div className={styles.page}>
      <Header onBack={goBack} />
      {problem ? (
        <ErrorView
          type={ErrorViewType.FromCode}
          propTitle={problem}
          propButtonText={i18n.get('Chatbot_Message_Try_Again')}
          propAction={load}
          emptyClassName={styles.unavailable}
        />
      ) : (
        <ErrorView type={ErrorViewType.CREATOR_DETAIL_PAGE_EMPTY} emptyClassName={styles.unavailable} />
      )}
    </div>
  )
}
