/*
 * Shows one app in the wide layout and lets the user run it. `AppPage` opens a session,
 * `LoadedApp` loads the app into it and chooses between page, outline and failure view, and
 * `AppBody` lays out the samples, the form and the works of others. The session store is what they
 * share: a chosen sample or work is filled into it, the form works on it, and a new run in it
 * makes the side column scroll. `AppPage` itself reads nothing from the store, since the session
 * begins only below it.
 */
import { type ReactNode, type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { confirmAge } from '#/domain/apps/askIfGrownUp'
import { useApp } from '#/domain/apps/liveApps'
import { isAudited } from '#/domain/apps/model/appAudience'
import { normalizeAppItem } from '#/domain/apps/model/appCards'
import { isVideoCategory } from '#/domain/apps/model/appCategory'
import { AppFormProvider } from '#/domain/forms/run/AppFormProvider'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import type { Publication } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { RUN_BUTTON_CLASSES } from '#/foundation/markers'
import { addProduct } from '#/foundation/pageServices/namePage'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { PopupId } from '#/foundation/popupIds'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { replaceAddress } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { usePageDescription, usePageTitle } from '#/ui-kit/feedback/ScreenName'
import { useOnline } from '#/ui-kit/hooks/useOnline'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { ClosePage } from '#/wide-kit/ClosePage'
import { RunObstacleTips } from '../form/RunObstacleTips'
import { AppGenerateButton } from '../page/AppGenerateButton'
import type { AppDetailPageProps } from '../page/AppPageSession'
import { AppPageSession } from '../page/AppPageSession'
import { AppRunForm } from '../page/AppRunForm'
import { useReportLeave } from '../page/useReportLeave'
import { useTopComment } from '../page/useTopComment'
import { useUploadReports } from '../page/useUploadReports'
import { AppHead } from './AppHead'
import head from './AppHead.module.css'
import { AppHistoryButton } from './AppHistoryButton'
import styles from './AppPage.module.css'
import { AppPageOutline } from './AppPageOutline'
import { AppShowcase } from './AppShowcase'
import { AppWorks } from './AppWorks'
import { fillInLike } from './fillInLike'
import { ResultPlace } from './ResultPlace'
import { ResultsPanel } from './ResultsPanel'
import { useApproval } from './useApproval'

/** Above the button that a run was started with. */
const ROOM_PX = 16

/** As events have always named what others made. */
const WORKS_LOCATION = "other's pubilshd"

/** For those whom a search engine has led here. */
const loadSearchSections = () =>
  import('../page/search/AppSearchSections').then(m => ({ default: m.AppSearchSections }))
/**
 * Made once, outside the components. Created during a render it would be a new component type each
 * time, and React would mount the sections anew.
 */
const AppSearchSections = createLazyComponent(loadSearchSections)

/** One app: what others made with it, and beside it one's own turn. Over the list that led here, or a page of its own. */
export function AppPage(props: AppDetailPageProps) {
  return (
    <AppPageSession {...props}>
      <LoadedApp {...props} />
    </AppPageSession>
  )
}

function LoadedApp({ pubId, topCommentId }: AppDetailPageProps) {
  const store = useSessionStore()
  // Compared strictly with `false`, so another answer of the hook does not count as a page of its
  // own. Asking for the tags, the age question and the search sections depend on this flag.
  const isRoutePage = useInPopup() === false
  const app = useApp(useSessionStore(state => state.app))
  // All three conditions are needed: a page that has not begun to load, or that is loading again
  // after a failure, gets the outline and not the failure view.
  const hasFailed = useSessionStore(state => state.inited && !state.isLoading && !state.app)
  const load = () =>
    void store.getState().load(pubId, { showCommentTotalNum: true, needBigDataTag: isRoutePage })

  const isOwn = useUserStore(state => state.getIsMyself(app?.user?.userId))
  useApproval(isOwn && !isAudited(app), load)
  // `load` is a new function on each render. As an effect event it sees the latest props without
  // being a dependency, so the effect below runs when the store or `pubId` changes and not after
  // every render.
  const loadFirst = useEffectEvent(load)
  useEffect(() => loadFirst(), [store, pubId])
  // What was missed while the connection was lost comes when it is back.
  useOnline(() => {
    // A form that is already there is left alone when the connection returns.
    if (store.getState().formNode.length === 0) load()
  })
  // The tags are undefined until the app has arrived, so the effect runs again once they are
  // there. Over a list nothing is asked here.
  useEffect(() => {
    if (isRoutePage) confirmAge(app?.bigDataTags)
  }, [isRoutePage, app?.bigDataTags])
  useShortAddress(pubId, app?.resource.shortId)
  useReportLeave()
  useTopComment(app, topCommentId)

  if (hasFailed) return <MissingApp load={load} />
  // The key mounts the body anew for another app, so that an open history does not carry over from
  // the former one.
  return app ? <AppBody key={app.id} app={app} isRoutePage={isRoutePage} /> : <AppPageOutline />
}

/** Some links name an app by its long number. */
function useShortAddress(pubId: string, shortId?: string) {
  useEffect(() => {
    const { pathname, search } = window.location
    // The address stays as it is while the short id is unknown, when the page was opened with it,
    // or when the path is not that of this app, as it may be over a list. Opened as /123456 with
    // the short id abc, the page passes on /abc and keeps the query string.
    if (!shortId || shortId === pubId || pathname !== localizePath(`/${pubId}`)) return
    replaceAddress(`/${shortId}${search}`)
  }, [pubId, shortId])
}

/** The app is gone, or could not be asked for. */
function MissingApp({ load }: { load: () => void }) {
  // A text here leads to a view with a button for trying again. Without one the app counts as
  // gone, and no retry is offered.
  const problem = useSessionStore(state => state.problem)
  return (
    <div className={classNames(styles.page, styles.missing)}>
      <div className={head.head}>
        <span className={head.facts} />
        <ClosePage id={PopupId.AppDetailPage} className={head.close} />
      </div>
      {problem ? (
        <ErrorView
          type={ErrorViewType.FromCode}
          imageSize="large"
          propTitle={problem}
          propButtonText={i18n.get('Chatbot_Message_Try_Again')}
          propAction={load}
        />
      ) : (
        <ErrorView type={ErrorViewType.CREATOR_DETAIL_PAGE_EMPTY} imageSize="large" />
      )}
    </div>
  )
}

function AppBody({ app, isRoutePage }: { app: Publication; isRoutePage: boolean }) {
  const store = useSessionStore()
  const card = normalizeAppItem(app)
  const { title, description, keyFeatures = {}, faqs = {} } = app.seo ?? {}
  // Both key features and FAQs need entries; one of them alone brings no search sections. The same
  // flag tells `AppWorks` to be short, as the sections follow below it.
  const isExplained = isRoutePage && Object.keys(keyFeatures).length > 0 && Object.keys(faqs).length > 0
  const sideRef = useRef<HTMLDivElement>(null)
  const [isHistoryOpen, setIsHistoryOpen] = useState(false)
  usePageTitle(title && addProduct(title))
  usePageDescription(description)

  // The showcase leaves `isWhole` out and so gets `true`, while the works pass their own choice on
  // to `fillInLike`.
  function createSimilar(param: string, location: string, isWhole = true) {
    tracker.action.create_same_button_click({ app_id: app.resource.id, location })
    fillInLike(store, param, isWhole)
    // One sees what has changed, also from a result far below.
    const behavior = smoothScroll()
    // Two scrolls for two containers: the first takes the side column back to its top, the second
    // brings the column itself into view. With `nearest`, a column that is already in full view
    // does not move.
    sideRef.current?.scrollTo({ top: 0, behavior })
    sideRef.current?.scrollIntoView({ block: 'nearest', behavior })
  }

  return (
    <div className={styles.page}>
      <AppHead card={card} />
      <div className={styles.columns}>
        <AppShowcase card={card} onCreateSimilar={param => createSimilar(param, 'top')} />
        <OwnTurn app={app} sideRef={sideRef}>
          <AppHistoryButton isOpen={isHistoryOpen} onChange={setIsHistoryOpen} />
        </OwnTurn>
        <AppWorks
          app={app}
          isShort={isExplained}
          onCreateSimilar={(param, isWhole) => createSimilar(param, WORKS_LOCATION, isWhole)}
          onChooseOwn={() => setIsHistoryOpen(true)}
        />
      </div>
      {isExplained && (
        <div className={styles.search}>
          <AppSearchSections card={card} isVideo={isVideoCategory(app.resource.appCategory)} />
        </div>
      )}
    </div>
  )
}

/**
 * Kept outside the component so that the button gets the same object on each render.
 */
const stayHere = { staysHere: true }

interface OwnTurnProps {
  app: Publication
  /**
   * Owned by `AppBody`, which scrolls the same column after a sample has been filled in. `OwnTurn`
   * attaches it and scrolls it to the latest run.
   */
  sideRef: RefObject<HTMLDivElement | null>
  /** Stands beside the button. */
  children: ReactNode
}

/** The form, and below it what came of it. The next run can be filled in meanwhile. */
function OwnTurn({ app, sideRef, children }: OwnTurnProps) {
  const uploadReports = useUploadReports(app)
  const latestRun = useSessionStore(state => state.ownRuns[0])
  const isFree = useCreditsStore(state => state.isPremiumVIP)
  const createRef = useRef<HTMLDivElement>(null)

  // Depends on the first entry of `ownRuns` alone, so typing in the form does not scroll. It also
  // runs on mount, where a run that is already there may scroll the column at once.
  useEffect(() => {
    const side = sideRef.current
    if (!latestRun || !createRef.current || !side) return
    // `offsetTop` counts from the nearest positioned ancestor, so the sum holds as long as that is
    // the side column. With the button at 600 px, `top` is 584; in a column 900 px high the limit
    // is 300, and the column scrolls. With the button at 250 px, `top` is 234 and it stays.
    const top = createRef.current.offsetTop - ROOM_PX
    // Below a short form there is room for the result: its questions stay in sight.
    if (top > side.clientHeight / 3) side.scrollTo({ top, behavior: smoothScroll() })
  }, [latestRun])

  return (
    <AppFormProvider form={useSessionStore()} origin="detail">
      <div ref={sideRef} className={styles.side}>
        <AppRunForm look="wide" appDetail={app} uploadReports={uploadReports} />
        <div ref={createRef} className={styles.create}>
          <RunObstacleTips className={styles.tips} />
          <div className={styles.row}>
            <AppGenerateButton
              className={`${RUN_BUTTON_CLASSES} ${styles.button}`}
              isFree={isFree}
              runOptions={stayHere}
            />
            {children}
          </div>
        </div>
        <ResultsPanel>
          <ResultPlace isVideo={isVideoCategory(app.resource.appCategory)} />
        </ResultsPanel>
      </div>
    </AppFormProvider>
  )
}
