import { getIsOtherUser } from '#/account/greenContentRules'
import { COUNTRY_IDS } from '#/account/model/countryIds'
import { PLAY_PLAN_KEYS } from '#/account/model/subscriptionKeys'
import { UserType } from '#/account/model/userType'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { useUserStore } from '#/account/useUserStore'
import {
  askService,
  getAbVar,
  getFilterDetailsPageVariant,
  getOnboardingOldVariant,
} from '#/analytics/experiments/abVariableReader'
import {
  type CommercialState,
  commercialStore,
  type OldUserOptGroup,
} from '#/analytics/experiments/commercialStore'
import { isAfterUtc } from '#/domain/plans/offers/isAfterUtc'
import { CountryCode, UserCountry } from '#/foundation/config/userCountry'
import { platform } from '#/foundation/platform/platform'
import { watchUser } from '#/foundation/state/currentUser'
import { DateTime } from '#/foundation/util/DateTime'
import { forEachUser, type Step, type Undo, watchValues } from '../runSteps'

const DAY_MS = 86_400_000
/** Accounts created later may be shown recommendations as returning users. */
const OLD_USER_OPT_SINCE = '2026-01-26T17:00:00'
/** The outside service learns of a new user a moment after us. */
const SERVICE_DELAY_MS = 1000
const OTHER_STORES = ['apple', 'onerway']
const HD_TYPES = [UserType.STANDARD, UserType.PLUS, UserType.WHITELIST, UserType.BASIC]

const getUser = () => useUserStore.getState().userState
const setInit = (change: Partial<CommercialState['init']>) =>
  commercialStore.setState(({ init }) => ({ init: { ...init, ...change } }))
const setSubscribe = (change: Partial<CommercialState['subscribe']>) =>
  commercialStore.setState(({ subscribe }) => ({ subscribe: { ...subscribe, ...change } }))

/** Whether a returning user without a subscription is offered a discount. */
function decideOldUserPayGuide(): Undo | undefined {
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
      if (!userId || !createDate || !inited) return
      const isNew = Date.now() - new DateTime(createDate).valueOf() < DAY_MS
      const paidElsewhere = !lastExpiredSubscription || OTHER_STORES.includes(lastExpiredSubscription.channel)
      if (!isNew && !exist && paidElsewhere) commercialStore.setState({ isShowOldUserPayGuide: true })
      setInit({ initOldUserPayGuide: true })
    },
  )
}

interface SubscribeVariable {
  country_id?: string
  campaign_group_id?: string
}

const splitList = (list: string | undefined) => (list ? String(list).split(',') : [])

async function applySubscribeVariable(name: string): Promise<void> {
  const plans = await getAbVar<Partial<CommercialState['subscribe']> | false>(name, false)
  if (plans) setSubscribe(plans)
}

/** A variable may be meant for some countries and for those who came by some campaigns. */
function followSubscribeVariable(name: string, variable: SubscribeVariable): Undo | undefined {
  const countries = splitList(variable.country_id)
  const campaigns = splitList(variable.campaign_group_id)
  const apply = () => void applySubscribeVariable(name)
  if (countries.length > 0 && !countries.includes(getUser().annex?.countryId ?? '')) return undefined
  if (campaigns.length === 0 || campaigns.includes(useUserBehaviorStore.getState().aeoGroupingId)) {
    apply()
    return undefined
  }
  const stopWatching = useUserBehaviorStore.subscribe(({ aeoGroupingId }) => {
    if (!campaigns.includes(aeoGroupingId)) return
    stopWatching()
    apply()
  })
  return stopWatching
}

const readSubscribeVariables: Step = () =>
  forEachUser(() => {
    let undos: (Undo | undefined)[] = []
    let isOver = false
    const timer = setTimeout(async () => {
      const variables = (await askService<Record<string, { val?: unknown }>>('getAllVars'))?.answer ?? {}
      if (isOver) return
      undos = Object.entries(variables)
        .filter(([name, variable]) => name.includes('subscribe_') && typeof variable?.val === 'object')
        .map(([name, variable]) => followSubscribeVariable(name, (variable.val ?? {}) as SubscribeVariable))
    }, SERVICE_DELAY_MS)
    return () => {
      isOver = true
      clearTimeout(timer)
      for (const undo of undos) undo?.()
    }
  })

const MAPPED_COUNTRIES: Record<string, CountryCode> = {
  [COUNTRY_IDS.india]: CountryCode.IN,
  [COUNTRY_IDS.indonesia]: CountryCode.ID,
  [COUNTRY_IDS.philippines]: CountryCode.PH,
}

/** The week plan and the looks of the paywall go by the user's country. */
const choosePlansByCountry: Step = () =>
  forEachUser(() => {
    const countryId = getUser().annex?.countryId
    if (!countryId) return
    if (countryId === COUNTRY_IDS.india) setSubscribe({ weekSubscribeKey: PLAY_PLAN_KEYS.premiumWeekIndia })
    if (!platform.isInApp) return
    if (countryId !== COUNTRY_IDS.india && countryId !== COUNTRY_IDS.indonesia) {
      setSubscribe({ weekSubscribeKey: PLAY_PLAN_KEYS.premiumWeekFreeTrial })
    }
    const country = MAPPED_COUNTRIES[countryId] ?? UserCountry.currentCountryCode
    if (country === CountryCode.ID) commercialStore.setState({ appPurchasePage: 'benefits_comparison' })
  })

async function readOldUserOpt(): Promise<void> {
  const isCurrent = watchUser()
  const { createDate } = getUser()
  if (!createDate) return
  if (isAfterUtc(OLD_USER_OPT_SINCE, createDate)) {
    const oldUserOptType = await getOnboardingOldVariant()
    if (!isCurrent()) return
    commercialStore.setState({ oldUserOptType: oldUserOptType as string as OldUserOptGroup })
  }
  setInit({ initOldUserOpt: true })
}

/** Whether a returning user gets recommendations. A failed answer leaves it open. */
const decideOldUserOpt: Step = () => {
  if (!platform.isInApp || getIsOtherUser()) setInit({ initOldUserOpt: true })
  return forEachUser(() => void readOldUserOpt())
}

const chooseResolution: Step = () =>
  watchValues(
    [useUserStore, useCreditsStore],
    () => [getUser().userId, useCreditsStore.getState().getUserType()],
    (userId, userType) => {
      if (userId && HD_TYPES.includes(userType)) commercialStore.setState({ defaultResolutionTest: 'hd' })
    },
  )

async function readDetailVariant(): Promise<void> {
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
  readSubscribeVariables,
  choosePlansByCountry,
  decideOldUserOpt,
  chooseResolution,
  chooseScreens,
]
