import { useEffect, useLayoutEffect } from 'react'
import { useStore } from 'zustand'
import { useLoginSessionInit } from '#/account/useLoginSessionInit'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { useLikeGuideStore } from '#/domain/apps/likeGuide/useLikeGuideStore'
import { useShowChatbot } from '#/domain/chats/useShowChatbot'
import { LogCategory, logger } from '#/foundation/log/logger'
import { PageGroup } from '#/foundation/pageKeys'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { usePopupStackStore } from '#/navigation/popupStack'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'
import { identifyUser } from '#/start/identifyUser'
import { connectHost } from './connectHost'
import { enterPage } from './enterPage'
import { fitViewport, followTouch } from './fitPage'
import { followTabs } from './followTabs'
import { followUserRoute, restrictOtherUser, tellHostUser } from './followUser'
import { congratulateFirstLike, offerAppUpdate, warnAboutAge } from './notices'
import { decideBuyConvert } from './offers/decideBuyConvert'
import { launchOnboarding } from './offers/launchOnboarding'
import { preloadScreens } from './preloadScreens'
import { logPwaLoad, reportStartupPerformance } from './reportStart'
import { forEachUser, runSteps, type Step, type Undo } from './runSteps'

function loadOffers(): Undo {
  let undo: Undo | undefined
  let isOver = false
  firstScreenShown()
    .then(() => import('./offers/startOffers'))
    .then(({ startOffers }) => {
      if (!isOver) undo = startOffers()
    })
    .catch(error => logger.error(LogCategory.BUSINESS_ERROR, 'The offers could not be loaded', error))
  return () => {
    isOver = true
    undo?.()
  }
}

/** Nothing may be drawn before these. */
const BEFORE_FIRST_PAINT: Step[] = [followUserRoute, connectHost, warnAboutAge]

const AFTER_FIRST_PAINT: Step[] = [
  // Who is it, and how did they come in?
  enterPage,
  () => void identifyUser(),
  tellHostUser,
  restrictOtherUser,

  // New users are shown around before anything else; offers to the others can wait.
  launchOnboarding,
  decideBuyConvert,
  loadOffers,

  // From here on the page looks after itself.
  fitViewport,
  followTouch,
  followTabs,
  congratulateFirstLike,
  () => forEachUser(() => useLikeGuideStore.getState().initLikeInfo()),
  reportStartupPerformance,
  logPwaLoad,
  offerAppUpdate,
  () => void preloadScreens(),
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
