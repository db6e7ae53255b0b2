import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { findAnnualOffer, type PlanOffer } from '#/domain/plans/offers/findAnnualOffer'
import {
  checkRenewalOfferEligibility,
  isRenewalDue,
  openRenewalRecovery,
} from '#/domain/plans/offers/renewalOffer'
import { mayOfferUnasked, noteUnaskedOffer } from '#/domain/plans/paywallTurns'
import { getPlayDiscountOptions } from '#/domain/plans/store/priceOptions'
import { brandResources } from '#/foundation/config/brandResources'
import { LogCategory, logger } from '#/foundation/log/logger'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { wait } from '#/foundation/util/wait'
import { openStack } from '#/navigation/popupStack'
import {
  type MarketingLock,
  PURCHASE_POPUP_LOCK,
  useMarketingLockStore,
} from '#/navigation/useMarketingLockStore'
import type { Undo } from '../runSteps'
import { watchValues } from '../runSteps'
import { canBeGuest, hasSeenOnboarding } from './newGuest'

/** From then on no offer holds the screen before it knows that it wants it. */
const DECISION_LIMIT_MS = 10_000
const PICTURE_LIMIT_MS = 2000
const PRICE_CHECK_MS = 200

interface Offer {
  lock: MarketingLock
  /** What the decision needs has been loaded, or has failed to. */
  isReady: () => boolean
  /** Answers what opens the offer, or nothing when it is not for this user. */
  decide: () => Promise<(() => Promise<void> | void) | undefined>
}

const isToday = (key: string) => localStorage.getItem(key) === new Date().toDateString()
const hasPlans = () => {
  const { inited, subscribeInited } = useCreditsStore.getState()
  return inited && subscribeInited && commercialStore.getState().isSVipSubscribeFinal
}

/** Opens an offer with its picture. One that is late or lost doesn't hold it up. */
const openWithPicture =
  (id: PopupId.OldUserPayGuide | PopupId.UpgradeToAnnualPopup, picture: string, offer: PlanOffer) =>
  async () => {
    await Promise.race([preloadImage(picture).catch(() => {}), wait(PICTURE_LIMIT_MS)])
    if (mayOfferUnasked()) openStack(id, offer)
    else useMarketingLockStore.getState().releaseMarketingLock(id)
  }

const returningUserOffer: Offer = {
  lock: PopupId.OldUserPayGuide,
  isReady: () => hasPlans() && commercialStore.getState().init.initOldUserPayGuide,
  decide: async () => {
    const { isShowOldUserPayGuide, subscribeForSVIP } = commercialStore.getState()
    const { subscribeList_svip, getHasSubscribed } = useCreditsStore.getState()
    // At most once a day: the offer notes the day when it shows.
    if (isToday(STORAGE_KEYS.Old_USER_PAY_GUIDE_POPUP_DATE)) return undefined
    if (!isShowOldUserPayGuide || getHasSubscribed()) return undefined
    const productInfo = subscribeList_svip.find(
      ({ level, channelKey }) =>
        (level === 'Standard' || level === 'Plus') &&
        channelKey === subscribeForSVIP.standardWeekSubscribeKey,
    )
    const [option] = getPlayDiscountOptions(productInfo)
    if (!productInfo || !option?.hasDiscount) return undefined
    const picture = brandResources.image.OldUserPayGuide_Bg
    return openWithPicture(PopupId.OldUserPayGuide, picture, { productInfo, option })
  },
}

/** Whether the yearly plan is offered to this user today, when the app starts. */
function isAnnualOfferDue(): boolean {
  if (platform.bridgeCapabilities.isCreditPackAvailable) return false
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
  isReady: hasPlans,
  decide: async () => {
    const offer = isAnnualOfferDue() ? await findAnnualOffer() : undefined
    const picture = brandResources.image.Half_Screen_Plus_Bg
    return offer && openWithPicture(PopupId.UpgradeToAnnualPopup, picture, offer)
  },
}

const renewalOffer: Offer = {
  lock: PURCHASE_POPUP_LOCK,
  isReady: () => useCreditsStore.getState().inited,
  decide: async () => (checkRenewalOfferEligibility() && isRenewalDue() ? openRenewalRecovery : undefined),
}

/** The host sends the store's prices when it has them. Without them nothing is offered. */
async function awaitPrices(): Promise<void> {
  const deadline = Date.now() + DECISION_LIMIT_MS
  while (!window.subscriptionInfoList && Date.now() < deadline) await wait(PRICE_CHECK_MS)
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
      await awaitPrices()
      const open = isOver ? undefined : await decide()
      clearTimeout(timer)
      if (isOver) return
      if (!open || !mayOfferUnasked()) {
        stepBack()
        return
      }
      turn ??= addMarketingLock(lock)
      await turn
      // Meanwhile another paywall may have been seen, and one is enough.
      if (mayOfferUnasked()) {
        await open()
        noteUnaskedOffer()
      } else stepBack()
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
  const offers = [returningUserOffer, yearlyOffer, renewalOffer]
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
