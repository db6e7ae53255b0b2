/*
 * Holds a marketing lock while several stores load, then either opens the onboarding or declines
 * it; both end the splash. `isDecided` makes the outcome final, and `isOpening` keeps a second
 * opening from starting. A time limit declines if neither has happened.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { useUserStore } from '#/account/useUserStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { tracker } from '#/analytics/tracker'
import { isUrlKey } from '#/foundation/i18n/locales'
import { LogCategory, logger } from '#/foundation/log/logger'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { useMarketingLockStore } from '#/navigation/useMarketingLockStore'
import { popupContainers } from '#/phone/containers/wrapScreen'
import { findScreen } from '#/phone/screenRegistry'
import { hideSplash, isSplashShown, SPLASH_LIMIT_MS } from '#/start/hideSplash'
import { canBeGuest, hasSeenOnboarding } from '#/start/offers/newGuest'
import { type Undo, watchValues } from '#/start/runSteps'

const LOCK = PopupId.Onboarding
const APP_COUNT = 3

/** A link shows what it leads to. The onboarding then waits for a start at home. */
function isHomeAskedFor(): boolean {
  const parts = window.location.pathname.split('/').filter(Boolean)
  // With `en` as a language key, `/en/home` leaves `home` and `/en` leaves nothing: both count as
  // home. `/user/5` doesn't.
  if (isUrlKey(parts[0] ?? '')) parts.shift()
  return parts.length === 0 || parts.join('/') === 'home'
}

/** Ends the splash: with the onboarding for new users, else with the page that was asked for. */
export function launchOnboarding(): Undo | undefined {
  if (!platform.isInApp || !isHomeAskedFor()) {
    void hideSplash()
    return undefined
  }
  const { addMarketingLock, releaseMarketingLock } = useMarketingLockStore.getState()
  let turn: Promise<unknown> | undefined
  let isDecided = false
  let state = 'unknown'

  // Not final, unlike decline: the watcher goes on and may ask for the lock again.
  function standBack() {
    if (turn) releaseMarketingLock(LOCK)
    turn = undefined
    void hideSplash()
  }

  function decline() {
    isDecided = true
    clearTimeout(timer)
    standBack()
  }

  async function open() {
    // Started before the apps are fetched, so that both load side by side.
    const viewIsHere = Promise.all([popupContainers.preload(), findScreen(LOCK).loader.preload()])
    const { fetchOnboardingApps } = await import('#/features/onboarding/fetchOnboardingApps')
    const onboardingApps = await fetchOnboardingApps()
    if (onboardingApps.length < APP_COUNT) {
      useUserBehaviorStore.getState().setFewerThanThreeIsRead(true)
      tracker.action.is_read({ scene: 'fewer_than_three' })
      decline()
      return
    }
    const { preloadOnboarding } = await import('#/features/onboarding/preloadOnboarding')
    // `turn` is the wait for the lock; nothing opens before it resolves.
    await Promise.all([turn, viewIsHere, preloadOnboarding(onboardingApps)])
    // The time may have run out meanwhile, and the user be somewhere else.
    if (isDecided) return
    isDecided = true
    clearTimeout(timer)
    openStack(LOCK, { onboardingApps })
    void hideSplash()
  }

  // Must be set before the watching starts, because decline clears this timer.
  const timer = setTimeout(() => {
    if (isSplashShown()) {
      logger.error(LogCategory.BASIC, `loading for too long about 10s with state ${state}`, undefined)
    }
    decline()
  }, SPLASH_LIMIT_MS)

  let isOpening = false
  const stopWatching = watchValues(
    [useUserStore, useCreditsStore, useUserBehaviorStore, commercialStore],
    () => [
      canBeGuest(),
      useCreditsStore.getState().inited,
      commercialStore.getState().init.inited,
      useUserBehaviorStore.getState().isRequested,
      hasSeenOnboarding(),
    ],
    (isPossible, hasCredits, isTestDecided, hasBehavior, hasSeen) => {
      if (isDecided || isOpening) return
      // Goes into the log if time runs out: `true-false-true` means that only the decision of
      // decideBuyConvert was still lacking.
      state = [hasCredits, isTestDecided, hasBehavior].join('-')
      // What this device remembers need not wait for the server.
      if (hasSeen) return decline()
      // A guest login that has failed may still succeed.
      if (!isPossible) return standBack()
      // Asks for the lock as soon as a guest is possible, before the rest has loaded. Later runs
      // keep the same place.
      turn ??= addMarketingLock(LOCK)
      if (!hasCredits || !isTestDecided || !hasBehavior) return
      // Can be relied on only after `isTestDecided`, which is written in the same update.
      if (!commercialStore.getState().isBuyConvertOpt) return decline()
      isOpening = true
      // A failed load declines too, so the splash still ends.
      open().catch(decline)
    },
  )
  return () => {
    // Also stops an opening that is still loading: it checks this before it shows anything.
    isDecided = true
    clearTimeout(timer)
    stopWatching()
  }
}
