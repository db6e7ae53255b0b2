/*
 * Watches the user and the origin until both are known, then writes `isBuyConvertOpt` and
 * `init.inited` to the commercial store. launchOnboarding waits for that flag before it reads the
 * decision. A user who stays unknown for too long counts as a refusal.
 */
import { getIsOtherUser } from '#/account/greenContentRules'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { useUserStore } from '#/account/useUserStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { tracker } from '#/analytics/tracker'
import { UserOrigin, useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { isAfterUtc } from '#/domain/plans/offers/isAfterUtc'
import { platform } from '#/foundation/platform/platform'
import { type Undo, watchValues } from '#/start/runSteps'

const NEW_ACCOUNTS_SINCE = '2025-09-03T15:00:00'
const USER_LIMIT_MS = 8000

/** Decides whether the user gets the onboarding. Only the first decision of a page life can be in favour. */
export function decideBuyConvert(): Undo {
  let hasDecided = false
  let deadline: number | undefined
  let timer: ReturnType<typeof setTimeout> | undefined

  function decide(isWanted: boolean) {
    // A first decide(true) writes true; a second one writes false, since `hasDecided` is set by
    // then. Both fields change in one update, so whoever sees `inited` sees the decision too.
    const isBuyConvertOpt = isWanted && !hasDecided
    hasDecided = true
    commercialStore.setState(({ init }) => ({ isBuyConvertOpt, init: { ...init, inited: true } }))
  }

  function giveUpOnUser() {
    timer = undefined
    if (!hasDecided) {
      useUserBehaviorStore.getState().setSkipButtonClickIsRead(true)
      tracker.action.is_read({ scene: 'skip_button_click' })
      tracker.action.skip_button_click({ location1: 'onboarding', scene: 'time_out' })
    }
    decide(false)
  }

  const stopWatching = watchValues(
    [useUserStore, useUserOriginStore],
    () => {
      const { userId, createDate } = useUserStore.getState().userState
      const hasOrigin = useUserOriginStore.getState().userType !== UserOrigin.UNKNOWN_USER
      return [userId, createDate, hasOrigin, getIsOtherUser()]
    },
    (userId, createDate, hasOrigin, isRestricted) => {
      clearTimeout(timer)
      if (!platform.isInApp) return decide(false)
      // No timer runs yet: the 8 seconds begin only once the origin is known.
      if (!hasOrigin) return
      if (isRestricted) return decide(false)
      if (!userId || !createDate) {
        // The deadline is set once, so changes don't extend it: if values change 5 seconds later,
        // the new timer gets the remaining 3.
        deadline ??= Date.now() + USER_LIMIT_MS
        timer = setTimeout(giveUpOnUser, Math.max(0, deadline - Date.now()))
        return
      }
      decide(isAfterUtc(NEW_ACCOUNTS_SINCE, createDate))
    },
  )
  return () => {
    clearTimeout(timer)
    stopWatching()
  }
}
