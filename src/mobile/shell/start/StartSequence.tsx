/*
 * Runs the start of the client in two batches around the first paint, and keeps a few hooks going
 * for as long as it is mounted. Layout effects run the short batch and then set the home tabs,
 * both before the browser paints; a passive effect runs the long batch afterwards. What `runSteps`
 * returns goes to React as the cleanup of the effect.
 */
import { useEffect, useLayoutEffect } from 'react'
import { useStore } from 'zustand'
import { useAccountChangeSync } from '#/account/useAccountChangeSync'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useLoginSessionInit } from '#/account/useLoginSessionInit'
import { useRegisterDataInit } from '#/account/useRegisterDataInit'
import { commercialStore } from '#/analytics/commercialStore'
import { useShowChatbot } from '#/features/chatbot/useShowChatbot'
import { useLikeGuideStore } from '#/mobile/navigation/likeGuide/useLikeGuideStore'
import { checkRenewalOfferEligibility } from '#/mobile/navigation/offers/renewalOffer'
import { fetchUpgradeToAnnualSetting } from '#/mobile/navigation/offers/upgradeToAnnualSetting'
import { useHomeDistanceSync } from '#/mobile/navigation/pageTree/usePageTabs'
import { usePageTreeStore } from '#/mobile/navigation/pageTree/usePageTreeStore'
import { congratulateFirstLike } from './congratulateFirstLike'
import { connectHost } from './connectHost'
import { enterPage } from './enterPage'
import { fitViewport } from './fitViewport'
import { followTabs } from './followTabs'
import { followUserRoute } from './followUserRoute'
import { identifyUser } from './identifyUser'
import { listenToPayments } from './listenToPayments'
import { logPwaLoad } from './logPwaLoad'
import { offerAppUpdate } from './offerAppUpdate'
import { armOffers } from './offers/armOffers'
import { choosePlanKeys } from './offers/choosePlanKeys'
import { COMMERCIAL_EXPERIMENTS } from './offers/commercialExperiments'
import { launchOnboarding } from './offers/launchOnboarding'
import { preloadScreens } from './preloadScreens'
import { reportStartupPerformance } from './reportStartupPerformance'
import { forEachUser, runSteps, type Step } from './runSteps'
import { tellHostUser } from './tellHostUser'
import { warnAboutAge } from './warnAboutAge'
import { watchValues } from './watchValues'
import { watchVisibility } from './watchVisibility'

/** Nothing may be drawn before these. */
const BEFORE_FIRST_PAINT: Step[] = [followUserRoute, connectHost, warnAboutAge]

/**
 * A step written with `void` gives nothing back to `runSteps`, so nobody waits for it. Later steps
 * therefore can't count on its result, such as the user being identified already.
 */
const AFTER_FIRST_PAINT: Step[] = [
  // Who is it, and how did they come in?
  enterPage,
  () => void identifyUser(),
  tellHostUser,

  // What are they offered? The order is that in which the offers may take the screen.
  launchOnboarding,
  armOffers,
  ...COMMERCIAL_EXPERIMENTS,
  choosePlanKeys,
  () =>
    watchValues(
      [useCreditsStore],
      () => [useCreditsStore.getState().currentBilling],
      checkRenewalOfferEligibility,
    ),
  () => void fetchUpgradeToAnnualSetting().catch(() => {}),
  () => forEachUser(listenToPayments),

  // From here on the page looks after itself.
  fitViewport,
  followTabs,
  watchVisibility,
  congratulateFirstLike,
  () => forEachUser(() => useLikeGuideStore.getState().initLikeInfo()),
  reportStartupPerformance,
  logPwaLoad,
  offerAppUpdate,
  () => void preloadScreens(),
]

/** Everything that happens when the client starts, in its order. Draws nothing. */
export function StartSequence() {
  // Has to stay the first layout effect: React runs them in the order they are written, so these
  // steps precede the update of the home tabs.
  useLayoutEffect(() => runSteps(BEFORE_FIRST_PAINT), [])

  const isShowChatbot = useShowChatbot()
  // Selects the comparison and not the number, so this renders again only when the answer flips: a
  // change from 1 to 2 leaves it at false.
  const hiddenStudio = useStore(commercialStore, state => state.studioPageState === 0)
  useLayoutEffect(() => {
    // Before the first paint too, or tabs would flash and go.
    usePageTreeStore.getState().updateHomeChildren({ isShowChatbot, hiddenStudio })
  }, [isShowChatbot, hiddenStudio])

  // These are hooks and must be called while rendering, in the same order each time, so they can't
  // move into the lists of steps.
  useLoginSessionInit()
  useRegisterDataInit()
  useAccountChangeSync()
  useHomeDistanceSync()

  // The empty dependencies keep this to once per mount, however often the selectors above cause a
  // new render.
  useEffect(() => runSteps(AFTER_FIRST_PAINT), [])
  return null
}
