import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import type { PlanProduct } from '#/account/model/planProducts'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { fetchUpgradeToAnnualSetting } from '#/domain/plans/offers/fetchUpgradeToAnnualSetting'
import { checkRenewalOfferEligibility, openRenewalRecovery } from '#/domain/plans/offers/renewalOffer'
import { getPlayDiscountOptions } from '#/domain/plans/store/priceOptions'
import { brandResources } from '#/foundation/config/brandResources'
import { LogCategory, logger } from '#/foundation/log/logger'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { wait } from '#/foundation/util/wait'
import { openStack, popStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import {
  type MarketingLock,
  PURCHASE_POPUP_LOCK,
  useMarketingLockStore,
} from '#/navigation/useMarketingLockStore'
import type { Undo } from '../runSteps'
import { watchValues } from '../runSteps'
import { canBeGuest, hasSeenOnboarding } from './launchOnboarding'

/** From then on no offer holds the screen before it knows that it wants it. */
const DECISION_LIMIT_MS = 10_000
const PICTURE_LIMIT_MS = 2000

interface Offer {
  lock: MarketingLock
  screen: PopupId
  /** What the decision needs has been loaded, or has failed to. */
  isReady: () => boolean
  /** Answers what opens the offer, or nothing when it is not for this user. */
  decide: () => Promise<((turn: Promise<unknown>) => Promise<void> | void) | undefined>
}

const isToday = (key: string) => localStorage.getItem(key) === new Date().toDateString()
const hasPlans = () => {
  const { inited, subscribeInited } = useCreditsStore.getState()
  return inited && subscribeInited && commercialStore.getState().isSVipSubscribeFinal
}

/** Opens an offer with its price. A picture that is late or lost doesn't hold it up. */
function openWithPrice(
  id: PopupId.OldUserPayGuide | PopupId.UpgradeToAnnualPopup,
  picture: string,
  price: PlayPriceOption,
  productInfo: PlanProduct,
  props = {},
) {
  return async (turn: Promise<unknown>) => {
    await turn
    await Promise.race([preloadImage(picture).catch(() => {}), wait(PICTURE_LIMIT_MS)])
    const { currency = '', priceSize = 0, originalPrice = 0 } = price
    openStack(id, {
      ...props,
      priceData: { currency, priceSize, originalPrice },
      productInfo,
      onClose: () => popStack(id),
    })
  }
}

/** At most once a day: the offer notes the day when it shows. */
const canShowOldUserPayGuidePopup = (): boolean => !isToday(STORAGE_KEYS.Old_USER_PAY_GUIDE_POPUP_DATE)

const returningUserOffer: Offer = {
  lock: PopupId.OldUserPayGuide,
  screen: PopupId.OldUserPayGuide,
  isReady: () => hasPlans() && commercialStore.getState().init.initOldUserPayGuide,
  decide: async () => {
    const { isShowOldUserPayGuide, subscribeForSVIP } = commercialStore.getState()
    const { subscribeList_svip, getHasSubscribed } = useCreditsStore.getState()
    const plan = subscribeList_svip.find(
      ({ level, channelKey }) =>
        (level === 'Standard' || level === 'Plus') &&
        channelKey === subscribeForSVIP.standardWeekSubscribeKey,
    )
    const [price] = plan ? getPlayDiscountOptions(plan) : []
    if (!plan || !price?.hasDiscount) return undefined
    if (!canShowOldUserPayGuidePopup() || !isShowOldUserPayGuide || getHasSubscribed()) return undefined
    return openWithPrice(PopupId.OldUserPayGuide, brandResources.image.OldUserPayGuide_Bg, price, plan)
  },
}

async function isAnnualRewardOpen(): Promise<boolean> {
  const { inited, isOpen } = commercialStore.getState().upgradeToAnnualGuide
  return inited ? isOpen : ((await fetchUpgradeToAnnualSetting())?.open ?? false)
}

/** Whether the yearly plan is offered to this user today, when the app starts. */
async function canShowUpgradeToAnnualPopupInHome(): Promise<boolean> {
  if (platform.bridgeCapabilities.isCreditPackAvailable || !(await isAnnualRewardOpen())) return false
  if (localStorage.getItem(STORAGE_KEYS.IS_SUBSCRIBE_REFRESH) !== null) {
    localStorage.removeItem(STORAGE_KEYS.IS_SUBSCRIBE_REFRESH)
    return false
  }
  if (isToday(STORAGE_KEYS.UPGRADE_TO_ANNUAL_POPUP_DATE)) return false
  if (commercialStore.getState().isBuyConvertOpt && !hasSeenOnboarding()) return false
  const { level, billInterval } = useCreditsStore.getState().currentBilling
  return level === 'Standard' || (level === 'Plus' && billInterval === 'Wk')
}

const yearlyOffer: Offer = {
  lock: PopupId.UpgradeToAnnualPopup,
  screen: PopupId.UpgradeToAnnualPopup,
  isReady: hasPlans,
  decide: async () => {
    const { plusYearSubscribeKey } = commercialStore.getState().subscribeForSVIP
    const plan = useCreditsStore
      .getState()
      .subscribeList_svip.find(
        ({ billInterval, level, channelKey }) =>
          billInterval === 'Yr' && level === 'Plus' && channelKey === plusYearSubscribeKey,
      )
    if (!(await canShowUpgradeToAnnualPopupInHome())) return undefined
    const [price] = plan ? getPlayDiscountOptions(plan) : []
    if (!plan || !price) return undefined
    const picture = brandResources.image.Half_Screen_Plus_Bg
    return openWithPrice(PopupId.UpgradeToAnnualPopup, picture, price, plan, { type: 'homeOpen' })
  },
}

const renewalOffer: Offer = {
  lock: PURCHASE_POPUP_LOCK,
  screen: PopupId.AppPurchasePageSVIP,
  isReady: () => useCreditsStore.getState().inited,
  decide: async () => (checkRenewalOfferEligibility() ? openRenewalRecovery : undefined),
}

/** Takes the offer's place in the queue for the screen and gives it up again unless the offer wants it. */
function arm({ lock, isReady, decide }: Offer, limitMs: number): Undo {
  const { addMarketingLock, releaseMarketingLock } = useMarketingLockStore.getState()
  let turn = limitMs > 0 ? addMarketingLock(lock) : undefined
  let isOver = false
  let isDeciding = false

  const stepBack = () => {
    if (turn) releaseMarketingLock(lock)
    turn = undefined
  }
  const timer = setTimeout(stepBack, limitMs)

  async function decideOnce() {
    isDeciding = true
    try {
      const open = await decide()
      clearTimeout(timer)
      if (isOver) return
      if (!open) {
        stepBack()
        return
      }
      turn ??= addMarketingLock(lock)
      await open(turn)
    } catch (error) {
      logger.error(LogCategory.BUSINESS_ERROR, 'A start-up offer has failed', error)
      stepBack()
    }
  }

  const stopWatching = watchValues(
    [useCreditsStore, commercialStore],
    () => [isReady()],
    ready => {
      if (ready && !isDeciding) void decideOnce()
    },
  )
  return () => {
    isOver = true
    clearTimeout(timer)
    stopWatching()
    stepBack()
  }
}

/** The offers that may open when the app starts, one after the other: after the onboarding, and in this order. */
export function armOffers(): Undo | undefined {
  // Only the app's store sells them; elsewhere nobody has to wait for their decision.
  if (!platform.isInApp) return undefined
  // What cannot open must not hold off the screens that people tap on while it decides.
  const offers = [returningUserOffer, yearlyOffer, renewalOffer].filter(({ screen }) => isScreenBuilt(screen))
  const deadline = Date.now() + DECISION_LIMIT_MS
  let disarm: Undo[] = []
  const stopWatching = watchValues(
    [useUserStore],
    () => [useUserStore.getState().touristLoginStatus],
    () => {
      for (const undo of disarm) undo()
      const isKnown = useUserStore.getState().getIsLogin() || canBeGuest()
      disarm = isKnown ? offers.map(offer => arm(offer, deadline - Date.now())) : []
    },
  )
  return () => {
    stopWatching()
    for (const undo of disarm) undo()
  }
}

/** Resolves once a picture can be shown without delay; rejects when it can't be loaded. */
async function preloadImage(url: string): Promise<void> {
  const image = new Image()
  image.src = url
  await image.decode()
}
