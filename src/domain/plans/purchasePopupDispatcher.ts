import { UserType } from '#/account/model/userType'
import { useCreditsStore } from '#/account/useCreditsStore'
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import { FunctionType, PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { isPopupOpen, openStack } from '#/navigation/popupStack'
import { findAnnualOffer } from './offers/findAnnualOffer'
import { PAYWALL_BENEFITS } from './paywallBenefits'
import { isPaymentRunning, isTurnOfPaywall } from './paywallTurns'

/** What led to the paywall may still be closing. */
const OPEN_DELAY_MS = 100
const BUSY_TOAST_MS = 1500

type Location = PaymentLocation | `${PaymentLocation}`

/** Runs without enough credits. */
const RUNS: Location[] = [PaymentLocation.generate, PaymentLocation.generateRemix]
/** Places that offer more than one has. */
const UPGRADES: Location[] = [
  PaymentLocation.upgrade,
  PaymentLocation.upgradeHome,
  PaymentLocation.CheckInPage,
  PaymentLocation.CheckInPopup,
  PaymentLocation.GEN_FAILURE_GUIDE,
  PaymentLocation.Upgrade_To_Annual_Home_Open_More,
  PaymentLocation.Upgrade_To_Annual_Zero_Credit_More,
]
/** From an offer on to all plans: they open over it. */
const OFFERS: Location[] = [
  PaymentLocation.Old_User_Pay_Guide_More_Packgae,
  PaymentLocation.Upgrade_To_Annual_Home_Open_More,
  PaymentLocation.Upgrade_To_Annual_Zero_Credit_More,
]
/** Free runs and downloads of one app after which these places ask for a plan. */
const FREE_LIMITS: Partial<Record<string, number>> = {
  [PaymentLocation.reach3limit]: 3,
  [PaymentLocation.reach2limit]: 2,
  [PaymentLocation.downloadLocked]: 1,
}

const isMember = (userType: UserType) => userType === UserType.STANDARD || userType === UserType.PLUS

function sayOutOfCredits(): void {
  const hasSome = useCreditsStore.getState().getUserPower() > 0
  Toast.info(i18n.get(hasSome ? 'Svip_Toast_FewCredits' : 'Svip_Toast_OutofCredits'))
}

let isOpening = false

/** Two requests at once open one paywall, and none opens over another one. */
function openPaywall(open: () => void, isItsTurn = isTurnOfPaywall): void {
  if (isOpening) return
  isOpening = true
  setTimeout(() => {
    isOpening = false
    if (isItsTurn()) open()
  }, OPEN_DELAY_MS)
}

const mayOpenOverOffer = () => !isPaymentRunning() && !isPopupOpen(PopupId.AppPurchasePageSVIP)

/** Browsers sell nothing: they show the plans, and where to get them. */
const openWebPlans = () => openPaywall(() => openStack(PopupId.FullScreenSubscription))

/** Opens what helps who has reached a limit, or wants to see the plans. */
export function openPurchasePopup(
  location: Location,
  functionType: FunctionType = FunctionType.Generate,
): void {
  commercialEventCache.setCacheKey('function_type', functionType)
  const userType = useCreditsStore.getState().getUserType()
  const arePacksSold = platform.bridgeCapabilities.isCreditPackAvailable
  const isRun = RUNS.includes(location)

  if (userType === UserType.STANDARD && location === PaymentLocation.generate) {
    openSubscriptionHalfPopup(PaywallReason.VipApp, PaymentLocation.Generate_VIP, functionType)
    return
  }
  if (isRun && arePacksSold && isMember(userType)) {
    openCreditPackPopup(PaymentLocation.Generate_0)
    return
  }
  if (userType === UserType.PLUS && !UPGRADES.includes(location)) {
    if (location === PaymentLocation.generate) void offerAnnualPlan()
    else sayOutOfCredits()
    return
  }
  // The page with the plans doesn't tell what led to it.
  if (isRun) sayOutOfCredits()
  if (location === PaymentLocation.vipApp) Toast.info(i18n.get('AppDetails_Plan_Only_Toast'))
  if (!platform.isInApp) {
    openWebPlans()
    return
  }
  const open = () => openStack(PopupId.AppPurchasePageSVIP, { infoType: location })
  if (OFFERS.includes(location)) openPaywall(open, mayOpenOverOffer)
  else openPaywall(open)
}

/** Who pays for Plus by the week is offered a year, with credits on top. */
async function offerAnnualPlan(): Promise<void> {
  const isWeekly = useCreditsStore.getState().currentBilling.billInterval === 'Wk'
  const offer = isWeekly ? await findAnnualOffer().catch(() => undefined) : undefined
  if (offer) openPaywall(() => openStack(PopupId.UpgradeToAnnualPopup, { ...offer, type: 'zeroCredit' }))
  else sayOutOfCredits()
}

/** Opens the smaller paywall, which explains one locked benefit, or what helps instead. */
export function openSubscriptionHalfPopup(
  reason: PaywallReason,
  location: Location,
  functionType: FunctionType = FunctionType.Generate,
): void {
  commercialEventCache.setCacheKey('function_type', functionType)
  const { getUserType, getUserPower, getConcurrentLimitation } = useCreditsStore.getState()
  const userType = getUserType()
  const isBusy = location === PaymentLocation.TaskSuspensionLimit

  if (platform.bridgeCapabilities.isCreditPackAvailable && isMember(userType)) {
    if (isBusy) Toast.info(i18n.get('Common_BusyService_SVIP_Toast', { number: getConcurrentLimitation() }))
    else openCreditPackPopup(PaymentLocation.Generate_0)
    return
  }
  if (userType === UserType.PLUS && getUserPower() === 0) {
    sayOutOfCredits()
    return
  }
  if (!platform.isInApp) {
    const limit = FREE_LIMITS[location]
    if (isBusy) Toast.warning(i18n.get('Common__BusyService_Toast'), BUSY_TOAST_MS)
    else if (limit) Toast.info(i18n.get('Commercial_Limitperapp_Count_Toast', { number: limit }))
    else Toast.info(PAYWALL_BENEFITS[reason].explain())
    openWebPlans()
    return
  }
  const infoType =
    isBusy && userType === UserType.STANDARD ? PaymentLocation.Task_Suspension_Limit_VIP : location
  openPaywall(() => openStack(PopupId.SubscriptionHalfScreenPopupSVIP, { type: reason, infoType }))
}

/** Offers credits that are paid once. */
export const openCreditPackPopup = (infoType: Location): void =>
  openPaywall(() => openStack(PopupId.AppCreditPackPopup, { infoType }))
