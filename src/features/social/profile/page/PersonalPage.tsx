/*
 * Puts a profile together in one scrolling element: the bar, the head, and the tabs with their
 * lists. The bar stays even when the owner can't be loaded, while an error with a retry takes the
 * place of the rest. `scrollRef` and `headRef` are shared with the tabs, and `followScroll` uses
 * both to fade the head and mark the page once it is out of sight. The same page serves as a tab
 * and as a screen of its own, told apart by `isLandingPage`.
 */
import { useEffect, useRef } from 'react'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { i18n } from '#/foundation/i18n/i18n'
import { MarkerClass } from '#/foundation/markers'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { Toast } from '#/foundation/util/Toast'
import { tabsEvent } from '#/phone-kit/tabs/tabsEvent'
import { classNames } from '#/ui-kit/classNames'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { PullToRefresh } from '#/ui-kit/lists/PullToRefresh'
import { useOwnerRecord } from '../store/useOwnerRecord'
import { usePersonalStore } from '../store/usePersonalStore'
import { PersonalTabs } from '../tabs/PersonalTabs'
import { useProfileTabs } from '../tabs/useProfileTabs'
import { PersonalBanner } from './PersonalBanner'
import { PersonalBar } from './PersonalBar'
import { PersonalHeader } from './PersonalHeader'
import styles from './PersonalPage.module.css'
import { ProfileMembershipCard } from './ProfileMembershipCard'

/**
 * Kept outside the component so that the context value is the same object in each render; a new
 * one would make its readers render again.
 */
const TRACKING = { location: 'profile' }

interface PersonalPageProps {
  /** The profile is a screen of its own, which can be left. */
  isLandingPage?: boolean
}

/** One person: who they are, and what they have made, published and liked. */
export function PersonalPage({ isLandingPage = false }: PersonalPageProps) {
  // Called without a selector for the store itself, so that `refresh` can read the state of the
  // moment and not that of the last render.
  const store = usePersonalStore()
  const isVisitor = usePersonalStore(state => state.initInfo.isVisitor)
  // A failure counts only as long as no owner is known. If an id is there already, the page stays
  // as it is.
  const problem = usePersonalStore(({ userInfoProblem, initInfo }) =>
    initInfo.currentUserInfo.userId ? undefined : userInfoProblem,
  )
  const scrollRef = useRef<HTMLDivElement>(null)
  const headRef = useRef<HTMLDivElement>(null)
  const tabs = useProfileTabs(isLandingPage)
  const retry = useOwnerRecord()

  // The head isn't rendered while there is a problem, so `headRef` is empty then. Depending on
  // `problem` attaches the listener once the head is back; `followScroll` returns the cleanup.
  useEffect(() => {
    const scroller = scrollRef.current
    const head = headRef.current
    if (scroller && head) return followScroll(scroller, head, styles.stuck)
  }, [problem])

  // A tap on the open tab leads back to the top.
  useEffect(() => {
    if (isLandingPage) return
    return tabsEvent.on('refresh', ({ key }) => {
      if (key === 'profile') scrollRef.current?.scrollTo({ top: 0, behavior: smoothScroll() })
    })
  }, [isLandingPage])

  async function refresh() {
    // Taken once at the start, so the reload and the check after it concern the same tab even if
    // another is opened meanwhile.
    const { reload, getList } = tabs.open
    // Not waited for: the pull ends when the list has been reloaded, whether or not the counts
    // have come.
    void store.getState().fetchBanner()
    await reload(store.getState())
    // Read anew, because the state handed to `reload` dates from before the wait.
    const { isFailed, items } = getList(store.getState())
    // The old items are still on the screen, so nothing else here would tell of the failure. An
    // empty list brings no toast; the drafts, for one, show the failure in its place.
    if (isFailed && items.length > 0) Toast.error(i18n.get('Module_Loading_Failed_Toast'))
  }

  return (
    <TrackingParamsProvider value={TRACKING}>
      <div
        ref={scrollRef}
        // As a tab it lies in the main part already.
        role={isLandingPage ? 'main' : undefined}
        className={classNames(styles.page, isLandingPage && styles.screen)}
      >
        <PersonalBar isLandingPage={isLandingPage} />
        {problem ? (
          <ErrorView
            type={ErrorViewType.FromCode}
            imageSize="large"
            propTitle={problem}
            propButtonText={i18n.get('Chatbot_Message_Try_Again')}
            propAction={retry}
          />
        ) : (
          <PullToRefresh isPullable={!isVisitor} onRefresh={refresh}>
            <div ref={headRef}>
              <PersonalHeader />
              <PersonalBanner />
              {!isVisitor && <ProfileMembershipCard />}
            </div>
            <PersonalTabs tabs={tabs} scrollRef={scrollRef} headRef={headRef} />
          </PullToRefresh>
        )}
      </div>
    </TrackingParamsProvider>
  )
}

/** Fades the head of a profile while it scrolls away. Once it is gone, the page has the given class. */
function followScroll(scroller: HTMLElement, head: HTMLElement, stuckClass: string): () => void {
  // With a head 200 px high, scrolling 50 px gives an opacity of 0.75. At 200 it is 0 and both
  // classes are set; beyond that `Math.min` holds it at 0.
  function fade() {
    const { offsetHeight: height } = head
    // Hidden under another screen.
    if (height === 0) return
    // The height must not be 0 from here on: `0 / 0` is NaN, and `scrollTop >= height` would mark
    // the page as stuck at the very top.
    const { scrollTop } = scroller
    head.style.opacity = String(1 - Math.min(scrollTop / height, 1))
    // The second argument of `toggle` sets or removes the class outright, so repeated scroll
    // events can't flip it back and forth.
    for (const name of [MarkerClass.profileSticky, stuckClass]) {
      scroller.classList.toggle(name, scrollTop >= height)
    }
  }
  scroller.addEventListener('scroll', fade, { passive: true })
  return () => scroller.removeEventListener('scroll', fade)
}
