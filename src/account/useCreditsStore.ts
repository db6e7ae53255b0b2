/*
 * Holds the signed-in user's credits, subscription, plans and task limits, and derives from them
 * what the user may do. init asks for the balance at once and for plans and limits after the first
 * screen; replies pass through load, which drops those of an earlier session. Balances pushed by
 * the server enter through setCredit and win over a property reply that was asked for before them.
 * The getters compute from the current state on each call, mostly by way of the user type.
 */
import { create } from 'zustand'
import { billingApi } from '#/foundation/api/billingApi'
import type { InvitationInfo } from '#/foundation/api/records/people'
import type { BillingInfo, CreditBucket, Level, UserProperty } from '#/foundation/api/records/plans'
import { AppOrigin } from '#/foundation/config/AppOrigin'
import { brandConfig } from '#/foundation/config/brandConfig'
import { LogCategory, logger } from '#/foundation/log/logger'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { platform } from '#/foundation/platform/platform'
import { wait } from '#/foundation/util/wait'
import { emptyBucket, NO_INVITATIONS, NO_SUBSCRIPTION, sumBucket } from './model/billing'
import { type PlanProduct, toApiPlanProducts, toPlanProducts } from './model/planProducts'
import { readUserProperty } from './model/readUserProperty'
import { type RunLock, runLockOf, TYPE_BY_LIMIT_LEVEL, UserType, userTypeOf } from './model/userType'

/** Nobody can ask for the balance by hand. */
const RETRY_DELAYS_MS = [1000, 3000, 8000]

/**
 * Serves twice: as the limits before the server has answered, and as the fallback for a type that
 * its answer leaves out.
 */
const DEFAULT_LIMITS: Record<UserType, number> = {
  [UserType.FREE]: 1,
  [UserType.FREEVIP]: 3,
  [UserType.LIMITED_FREEVIP]: 3,
  [UserType.WHITELIST]: 3,
  [UserType.BASIC]: 3,
  [UserType.PREMIUM]: 3,
  [UserType.STANDARD]: 3,
  [UserType.PLUS]: 5,
}

export type CreditsState = {
  freeCredit?: CreditBucket
  paymentCredit?: CreditBucket
  onePayCredit?: CreditBucket
  currentBilling: BillingInfo
  inviteInfo: InvitationInfo
  subscribeList: PlanProduct[]
  /** The app's store plans, the web's, and those of the developer API. */
  subscribeList_svip: PlanProduct[]
  subscribeList_toC: PlanProduct[]
  apiSubscribeList: PlanProduct[]
  /** "T3" is the group of countries with low prices. */
  countryGroupName?: string
  /** A subscription runs. */
  isVIP: boolean
  isPremiumVIP: boolean
  /** A free trial of a membership runs; the limited one has fewer rights. */
  isFreeVIP: boolean
  isLimitedFreeVip: boolean
  level?: Level
  /** Days until the plan's credits are renewed. */
  restDay: number
  userBenefits: { enhanceImage: boolean; noWatermark: boolean; isVipApp: boolean }
  currentMember: UserProperty['currentMember']
  /**
   * Replaced whole by each server reply, so types may be missing; read it through
   * getConcurrentLimitation, which fills the gaps.
   */
  resultLimitConfig: Partial<Record<UserType, number>>
  /** The first answer has come, or failed. */
  inited: boolean
  /** The server has told what the user owns. Until then nothing may be refused for lack of it. */
  isKnown: boolean
  /**
   * True once the plan request has ended, even if it failed and the lists are still empty.
   */
  subscribeInited: boolean
}

type CreditsStore = CreditsState & {
  init: () => void
  reset: () => void
  /**
   * onUpdated runs only after a reply was applied. The promise may stay open through all the
   * retries.
   */
  fetchProperty: (onUpdated?: () => void) => Promise<void>
  fetchSubscribe: () => Promise<void>
  fetchAPISubscribe: () => Promise<void>
  fetchResultConfig: () => Promise<void>
  setCredit: (rows: CreditBucket[]) => void
  /** Less than nothing takes credits back. */
  addFreeCredit: (amount: number) => void
  changeInvitationInfo: (info: InvitationInfo) => void

  getUserType: () => UserType
  /** All credits that can be spent. */
  getUserPower: () => number
  getHasSubscribed: () => boolean
  getHasUnlimitedCredits: () => boolean
  canUseUploadVideo: () => boolean
  checkAtomicPaymentTest: () => boolean
  canIncreaseConcurrent: () => boolean
  showBannerInProfile: () => boolean
  canUpgrade: () => boolean
  /** Tasks that may be open at once: for this user, or for those of another type. */
  getConcurrentLimitation: (userType?: UserType) => number
  checkExceedConcurrentLimitation: (taskCount: number) => boolean
  checkExceedUseLimitation: (runs: number, downloads: number) => RunLock
}

/**
 * Both the initial state and what reset merges back in; a new state field needs its empty value
 * here, or it could outlive a change of user.
 */
const NOTHING_KNOWN: CreditsState = {
  freeCredit: emptyBucket('free'),
  paymentCredit: emptyBucket('paid'),
  onePayCredit: emptyBucket('one_time'),
  currentBilling: NO_SUBSCRIPTION,
  inviteInfo: NO_INVITATIONS,
  subscribeList: [],
  subscribeList_svip: [],
  subscribeList_toC: [],
  apiSubscribeList: [],
  countryGroupName: undefined,
  isVIP: false,
  isPremiumVIP: false,
  isFreeVIP: false,
  isLimitedFreeVip: false,
  level: undefined,
  restDay: 0,
  userBenefits: { enhanceImage: false, noWatermark: false, isVipApp: false },
  currentMember: null,
  resultLimitConfig: DEFAULT_LIMITS,
  inited: false,
  isKnown: false,
  subscribeInited: false,
}

/** Grows with each reset: replies to questions asked for an earlier user are dropped. */
let session = 0
/** Grows with each balance that the server sends by itself. */
let bookings = 0

/** What the signed-in user owns and may do. */
export const useCreditsStore = create<CreditsStore>()((set, get) => {
  /** Runs a request for the current user; the store keeps its values when it fails. */
  async function load<Data>(
    what: string,
    request: () => Promise<{ code: number; data: Data }>,
    apply: (data: Data) => void,
  ): Promise<void> {
    // Taken before the request, so a reset during the wait makes the two numbers differ and the
    // reply is dropped.
    const askedIn = session
    try {
      const reply = await request()
      if (askedIn !== session) return
      // Missing data and thrown errors are only logged. The promise therefore resolves either way,
      // and a caller that must know of success has to note it in apply.
      if (reply.data) apply(reply.data)
      else logger.error(LogCategory.PAYMENT, `${what}: reply without data`, reply)
    } catch (error) {
      logger.error(LogCategory.PAYMENT, `${what}: request failed`, error)
    }
  }

  return {
    ...NOTHING_KNOWN,

    init: () => {
      get().fetchProperty()
      const askedIn = session
      // Plans and limits matter once there is something to run or to buy.
      void firstScreenShown().then(() => {
        // The user may have changed before the first screen was shown; the init of the new session
        // asks for itself.
        if (askedIn !== session) return
        get().fetchSubscribe()
        get().fetchAPISubscribe()
        get().fetchResultConfig()
      })
    },

    reset: () => {
      // Raised so that requests still under way, and the retry loop of fetchProperty, find that
      // their session is over.
      session++
      set(NOTHING_KNOWN)
    },

    fetchProperty: async onUpdated => {
      const askedIn = session
      // Set inside the apply callback, because load resolves after a failure as well.
      let isAnswered = false
      const ask = () => {
        // Noted for each attempt. If bookings goes from 4 to 5 while the request runs, the three
        // buckets keep their pushed values and the other properties come from the reply.
        const askedAfter = bookings
        return load('user property', billingApi.getUserProperty, property => {
          const { freeCredit, paymentCredit, onePayCredit } = get()
          // A late reply doesn't know what was booked since.
          const newer = bookings === askedAfter ? {} : { freeCredit, paymentCredit, onePayCredit }
          set({ ...readUserProperty(property), ...newer, isKnown: true })
          isAnswered = true
          onUpdated?.()
        })
      }
      await ask()
      // Set after the first attempt, even a failed one, so nobody who waits for inited has to sit
      // through the retries; isKnown tells whether an answer came.
      if (askedIn === session) set({ inited: true })
      // At most four requests: one at once, then one after each further wait of 1, 3 and 8
      // seconds. The first applied reply ends the loop.
      for (const delay of RETRY_DELAYS_MS) {
        if (isAnswered) return
        await wait(delay)
        // Checked after the wait, as a reset may have come meanwhile and ask would otherwise run
        // under the new session.
        if (askedIn !== session) return
        await ask()
      }
    },

    fetchSubscribe: async () => {
      const askedIn = session
      const request = () =>
        platform.isInApp
          ? billingApi.getProductList(brandConfig.appOrigin)
          : billingApi.getProductList(AppOrigin.ORVO_WEB, false)
      // Only the list of the current platform is filled; the other one keeps its value.
      // countryGroupName is also written by fetchAPISubscribe, so the later reply wins.
      await load('plan list', request, list => {
        const plans = toPlanProducts(list)
        set({
          countryGroupName: list.countryGroupName,
          ...(platform.isInApp ? { subscribeList_svip: plans } : { subscribeList_toC: plans }),
        })
      })
      if (askedIn === session) set({ subscribeInited: true })
    },

    fetchAPISubscribe: () =>
      load('API plan list', billingApi.getApiProductList, list =>
        set({ apiSubscribeList: toApiPlanProducts(list), countryGroupName: list.countryGroupName }),
      ),

    // Levels that TYPE_BY_LIMIT_LEVEL doesn't know are left out, or their limits would end up
    // under the key "undefined".
    fetchResultConfig: () =>
      load('task limits', billingApi.getResultConfig, limits =>
        set({
          resultLimitConfig: Object.fromEntries(
            limits
              .filter(({ level }) => level in TYPE_BY_LIMIT_LEVEL)
              .map(({ level, limit }) => [TYPE_BY_LIMIT_LEVEL[level], limit]),
          ),
        }),
      ),

    setCredit: rows => {
      // Tells a property request under way that its buckets are older than these rows.
      bookings++
      set({
        freeCredit: sumBucket(rows, 'free'),
        paymentCredit: sumBucket(rows, 'paid'),
        onePayCredit: sumBucket(rows, 'one_time'),
      })
    },

    // Stops at zero: taking 5 from 3 free credits leaves 0, not -2.
    addFreeCredit: amount =>
      set(({ freeCredit = emptyBucket('free') }) => ({
        freeCredit: { ...freeCredit, effective: Math.max(0, freeCredit.effective + amount) },
      })),

    changeInvitationInfo: inviteInfo => set({ inviteInfo }),

    getUserType: () => userTypeOf(get()),

    getUserPower: () => {
      const { paymentCredit, onePayCredit, freeCredit } = get()
      // A missing bucket counts as 0, so the sum is always a number.
      return [paymentCredit, onePayCredit, freeCredit].reduce(
        (sum, bucket) => sum + (bucket?.effective ?? 0),
        0,
      )
    },

    // BASIC is not among the listed types, so such a user counts as a subscriber only through the
    // flags of the billing record.
    getHasSubscribed: () => {
      const { hasSubscribed, hasSubscribeOnHold } = get().currentBilling
      const isSubscriber = [UserType.PREMIUM, UserType.STANDARD, UserType.PLUS].includes(get().getUserType())
      return isSubscriber || hasSubscribed || hasSubscribeOnHold
    },

    getHasUnlimitedCredits: () => [UserType.PREMIUM, UserType.FREEVIP].includes(get().getUserType()),
    canUseUploadVideo: () => get().getUserType() !== UserType.FREE,
    checkAtomicPaymentTest: () => get().getUserType() === UserType.FREE,
    canIncreaseConcurrent: () => [UserType.STANDARD, UserType.FREE].includes(get().getUserType()),
    showBannerInProfile: () => get().getUserType() !== UserType.BASIC,

    // The answer depends on plan, billing interval and whether the platform offers credit packs.
    canUpgrade: () => {
      const userType = get().getUserType()
      const isYearly = get().currentBilling.billInterval === 'Yr'
      // For Premium the only step left is from a shorter interval to the yearly one.
      if (userType === UserType.PREMIUM) return !isYearly
      // Without credit packs only yearly Plus is at the end: yearly Standard and weekly Plus both
      // get true.
      if (!platform.bridgeCapabilities.isCreditPackAvailable) return !(userType === UserType.PLUS && isYearly)
      // With credit packs Plus gets false at any interval, and so does yearly Standard; weekly
      // Standard still gets true.
      return userType !== UserType.PLUS && !(userType === UserType.STANDARD && isYearly)
    },

    // The default is worked out on each call, so it follows the current user type.
    getConcurrentLimitation: (userType = get().getUserType()) =>
      get().resultLimitConfig[userType] ?? DEFAULT_LIMITS[userType],

    // Asks whether one more task would be too many: with a limit of 3, 3 open tasks already give
    // true.
    checkExceedConcurrentLimitation: taskCount => taskCount >= get().getConcurrentLimitation(),

    checkExceedUseLimitation: (runs, downloads) =>
      runLockOf(get().getUserType(), get().currentBilling, runs, downloads),
  }
})

/** Credits that can be spent, drawn anew when they change. */
export function useCreditSum(): { effective: number; freeEffective: number } {
  const freeEffective = useCreditsStore(state => state.freeCredit?.effective ?? 0)
  // The selector returns a plain number, so a component is redrawn only when the sum differs; 5
  // credits moving from one bucket to another leave it alone.
  const effective = useCreditsStore(state => state.getUserPower())
  return { effective, freeEffective }
}

export function useUserType(): { userType: UserType; level?: Level } {
  // userTypeOf works on the whole state and serves directly as the selector.
  const userType = useCreditsStore(userTypeOf)
  const level = useCreditsStore(state => state.level)
  return { userType, level }
}
