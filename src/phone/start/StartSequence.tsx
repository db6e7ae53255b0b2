import { useEffect, useLayoutEffect } from 'react'
import { useStore } from 'zustand'
import { useLoginSessionInit } from '#/account/useLoginSessionInit'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { useShowChatbot } from '#/domain/chats/useShowChatbot'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { PageGroup } from '#/foundation/pageKeys'
import { splashGone } from '#/foundation/pageServices/firstScreenShown'
import { platform } from '#/foundation/platform/platform'
import { loadAnew, loadPage } from '#/navigation/history/historySync'
import { replaceAddress, usePopupStackStore } from '#/navigation/popupStack'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'
import { beginPage } from '#/start/beginPage'
import { fitViewport } from '#/start/fitPage'
import { followAccount, tellHostUser } from '#/start/followUser'
import { isUserConfirmed } from '#/start/identifyUser'
import { offerAppUpdate, warnAboutAge } from '#/start/notices'
import { logPwaLoad, reportStartupPerformance } from '#/start/reportStart'
import { runSteps, type Step } from '#/start/runSteps'
import { connectHost } from './connectHost'
import { decideBuyConvert } from './decideBuyConvert'
import { followTabs } from './followTabs'
import { launchOnboarding } from './launchOnboarding'

/**
 * Another account begins on its own profile, and who has logged out on the first page. A session that has ended by itself
 * is no reason to leave: the link that led here still leads where it says.
 */
function openFirstPage(userId: string, hasLoggedOut: boolean): void {
  if (!isUserConfirmed() || !(userId || hasLoggedOut)) {
    loadAnew()
    return
  }
  // The next page and its events learn where they were opened from: not from somebody else's profile.
  replaceAddress(localizePath('/'))
  void loadPage(userId ? `/user/${userId}` : '/')
}

/** What the next touch may need. The first screen waits for none of it. */
async function fetchAhead(): Promise<void> {
  await splashGone()
  // The frame that shows it comes first.
  await new Promise(requestAnimationFrame)
  const { preloadScreens } = await import('./preloadScreens')
  await preloadScreens()
}

/** Nothing may be drawn before these. */
const BEFORE_FIRST_PAINT: Step[] = [() => followAccount(openFirstPage), connectHost, warnAboutAge]

const AFTER_FIRST_PAINT: Step[] = [
  beginPage,
  tellHostUser,
  // New users are shown around before anything else.
  launchOnboarding,
  decideBuyConvert,
  fitViewport,
  followTabs,
  reportStartupPerformance,
  () => platform.hasAppMarker && logPwaLoad(),
  offerAppUpdate,
  () => void fetchAhead(),
]

/** Everything that happens when the client starts, in its order. Draws nothing. */
export function StartSequence() {
  useLayoutEffect(() => runSteps(BEFORE_FIRST_PAINT), [])

  const isShowChatbot = useShowChatbot()
  const hiddenStudio = useStore(commercialStore, state => state.studioPageState === 0)
  useLayoutEffect(() => {
    // Before the first paint too, or tabs would flash and go.
    usePageTreeStore.getState().updateHomeChildren({ isShowChatbot, hiddenStudio })
  }, [isShowChatbot, hiddenStudio])

  // Popups that pile up over the tabs move them away.
  const depth = usePopupStackStore(state => state.stack.length)
  useEffect(() => usePageTreeStore.getState().updateRootDistance(PageGroup.Home, depth), [depth])

  useLoginSessionInit()

  useEffect(() => runSteps(AFTER_FIRST_PAINT), [])
  return null
}
