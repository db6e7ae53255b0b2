/*
 * Settles which offers and display variants a user gets, from the account, the billing and the
 * experiment answers. Each step writes fields of its own, so their order doesn't matter; only init
 * is shared, and setInit merges into it so that one flag doesn't wipe out another. A flag in init
 * says that a decision has been made, whichever way it went. Answers that have to be awaited are
 * dropped when the user has changed meanwhile.
 */
import { getIsOtherUser } from '#/account/greenContentRules'
import { UserType } from '#/account/model/userType'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import {
  getFilterDetailsPageVariant,
  getOnboardingOldVariant,
} from '#/analytics/experiments/abVariableReader'
import {
  type CommercialState,
  commercialStore,
  type OldUserOptGroup,
} from '#/analytics/experiments/commercialStore'
import { isAfterUtc } from '#/domain/plans/offers/isAfterUtc'
import { platform } from '#/foundation/platform/platform'
import { watchUser } from '#/foundation/state/currentUser'
import { DateTime } from '#/foundation/util/DateTime'
import { DAY_MS } from '#/foundation/util/spans'
import { forEachUser, type Step, type Undo, watchValues } from '../runSteps'

/** Accounts created later may be shown recommendations as returning users. */
const OLD_USER_OPT_SINCE = '2026-01-26T17:00:00'
/**
 * Channels of an expired subscription that still leave a user open to the discount.
 */
const OTHER_STORES = ['apple', 'onerway']
const HD_TYPES = [UserType.STANDARD, UserType.PLUS, UserType.WHITELIST, UserType.BASIC]

const getUser = () => useUserStore.getState().userState
const setInit = (change: Partial<CommercialState['init']>) =>
  commercialStore.setState(({ init }) => ({ init: { ...init, ...change } }))

/** Whether a returning user without a subscription is offered a discount. */
function decideOldUserPayGuide(): Undo | undefined {
  // Outside the app there is nothing to decide, so the flag is raised at once and nobody waits for
  // it.
  if (!platform.isInApp) {
    setInit({ initOldUserPayGuide: true })
    return undefined
  }
  return watchValues(
    [useUserStore, useCreditsStore],
    () => {
      const { userId, createDate } = getUser()
      const { currentBilling, inited } = useCreditsStore.getState()
      return [userId, createDate, currentBilling, inited]
    },
    (userId, createDate, { exist, lastExpiredSubscription }, inited) => {
      // Until the account and the billing are both loaded, the decision stays open.
      if (!userId || !createDate || !inited) return
      // An account made 23 hours ago is new and gets no discount; one made 25 hours ago may.
      const isNew = Date.now() - new DateTime(createDate).valueOf() < DAY_MS
      // Also true for who has never had a subscription that expired. One that ran out on a channel
      // outside the list rules the discount out.
      const paidElsewhere = !lastExpiredSubscription || OTHER_STORES.includes(lastExpiredSubscription.channel)
      if (!isNew && !exist && paidElsewhere) commercialStore.setState({ isShowOldUserPayGuide: true })
      // Raised after the answer is stored, because armOffers reads isShowOldUserPayGuide as soon
      // as it sees this flag.
      setInit({ initOldUserPayGuide: true })
    },
  )
}

async function readOldUserOpt(): Promise<void> {
  const isCurrent = watchUser()
  const { createDate } = getUser()
  // Without a creation date the flag stays down, as nothing can be decided yet.
  if (!createDate) return
  if (isAfterUtc(OLD_USER_OPT_SINCE, createDate)) {
    const oldUserOptType = await getOnboardingOldVariant()
    if (!isCurrent()) return
    commercialStore.setState({ oldUserOptType: oldUserOptType as string as OldUserOptGroup })
  }
  // Accounts outside the date range get here without asking for a variant, and oldUserOptType
  // stays as it was.
  setInit({ initOldUserOpt: true })
}

/** Whether a returning user gets recommendations. A failed answer leaves it open. */
const decideOldUserOpt: Step = () => {
  if (!platform.isInApp || getIsOtherUser()) setInit({ initOldUserOpt: true })
  return forEachUser(() => void readOldUserOpt())
}

/**
 * The user type is among the watched values, so buying a plan after the start can still bring HD.
 */
const chooseResolution: Step = () =>
  watchValues(
    [useUserStore, useCreditsStore],
    () => [getUser().userId, useCreditsStore.getState().getUserType()],
    (userId, userType) => {
      if (userId && HD_TYPES.includes(userType)) commercialStore.setState({ defaultResolutionTest: 'hd' })
    },
  )

async function readDetailVariant(): Promise<void> {
  // Has to come before the request: it marks the user for whom the answer is meant.
  const isCurrent = watchUser()
  const appDetailDisplayTest = await getFilterDetailsPageVariant()
  if (isCurrent()) commercialStore.setState({ appDetailDisplayTest })
}

const chooseScreens: Step = () =>
  forEachUser(() => {
    if (platform.isInApp) commercialStore.setState({ groupPhotoUITest: 'Test_v1' })
    void readDetailVariant()
  })

/** The experiments and offers that apply to the signed-in user; their results lie in `commercialStore`. */
export const COMMERCIAL_EXPERIMENTS: Step[] = [
  decideOldUserPayGuide,
  decideOldUserOpt,
  chooseResolution,
  chooseScreens,
]
