// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { useCreditsStore } from '#/account/useCreditsStore'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import type { Level } from '#/foundation/api/records/plans'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { useToastStore } from '#/foundation/util/Toast'
import { clearStack, usePopupStackStore } from '#/navigation/popupStack'
import '#/phone/wire'
import english from '../../../translations/en-US.json'
import { openPurchasePopup, openSubscriptionHalfPopup } from './purchasePopupDispatcher'

const { AppPurchasePageSVIP, AppCreditPackPopup, FullScreenSubscription, SubscriptionHalfScreenPopupSVIP } =
  PopupId
const { generate, generateRemix, upgrade, enhanceImage, TaskSuspensionLimit, reach2limit } = PaymentLocation

/** Where the client runs: in a browser, in the app, or in an older one that sells no packs of credits. */
type Place = 'web' | 'app' | 'old app'

/**
 * It changes the shared platform object in place, and the cleanup below doesn't put that back, so
 * a test calls this before it opens anything. "old app" differs from "app" only in
 * isCreditPackAvailable; the web has no packs either. Without a level the user counts as no
 * member.
 */
function enter(place: Place, level?: Level) {
  Object.assign(platform, {
    isInApp: place !== 'web',
    bridgeCapabilities: { ...platform.bridgeCapabilities, isCreditPackAvailable: place === 'app' },
  })
  useCreditsStore.setState({ level, isVIP: level !== undefined })
}

/**
 * Popups open 100 ms after the request, so 200 ms of fake time is enough for one to appear, and
 * the async form also lets promises settle in between. Only the first notice is read.
 */
async function readAnswer() {
  await vi.advanceTimersByTimeAsync(200)
  const opened = usePopupStackStore.getState().stack.map(({ id, props }) => [PopupId[id], props])
  const [toast] = useToastStore.getState().notices.map(({ content }) => content)
  return { opened, toast }
}

// The clock must be faked before a request is made, or its delay would run in real time.
beforeEach(() => {
  vi.useFakeTimers()
  i18n.init('en-US', english)
})
afterEach(async () => {
  clearStack()
  useToastStore.setState({ notices: [] })
  useCreditsStore.getState().reset()
  // Pending delays must run out while the clock is still fake. A timer dropped here would leave
  // isOpening set in the dispatcher's module, and no later test could open a paywall.
  await vi.advanceTimersByTimeAsync(1000)
  vi.useRealTimers()
})

// Standard at generate takes a detour through openSubscriptionHalfPopup: with packs on sale that
// ends in the pack popup, in the old app in the half-screen paywall. Plus gets the page with the
// plans only from places listed in UPGRADES, so enhanceImage leaves it with a toast.
it.each<[Place, Level | undefined, PaymentLocation, PopupId | undefined]>([
  ['app', undefined, generate, AppPurchasePageSVIP],
  ['app', 'Standard', generate, AppCreditPackPopup],
  ['app', 'Standard', generateRemix, AppCreditPackPopup],
  ['app', 'Standard', enhanceImage, AppPurchasePageSVIP],
  ['app', 'Plus', generate, AppCreditPackPopup],
  ['app', 'Plus', upgrade, AppPurchasePageSVIP],
  ['app', 'Plus', enhanceImage, undefined],
  ['old app', 'Standard', generate, SubscriptionHalfScreenPopupSVIP],
  ['old app', 'Plus', generateRemix, undefined],
  ['web', undefined, upgrade, FullScreenSubscription],
])('in the %s, %s gets what helps at "%s"', async (place, level, location, popup) => {
  enter(place, level)
  openPurchasePopup(location)
  const { opened, toast } = await readAnswer()
  expect(opened.map(([id]) => id)).toEqual(popup === undefined ? [] : [PopupId[popup]])
  // Checked only where nothing opens: a run without a membership shows a toast as well as the
  // page.
  if (popup === undefined) expect(toast).toBe(english.Svip_Toast_OutofCredits)
})

// A missing infoType means that no half-screen paywall may open; missing words mean that no toast
// may show. The web row still opens the full-screen plans, which this test doesn't look at. Its 2
// comes from FREE_LIMITS.
it.each<[Place, Level | undefined, PaymentLocation, PaymentLocation | undefined, string?]>([
  ['app', undefined, reach2limit, reach2limit],
  ['old app', 'Standard', TaskSuspensionLimit, PaymentLocation.Task_Suspension_Limit_VIP],
  ['app', 'Standard', TaskSuspensionLimit, undefined, i18nText('Common_BusyService_SVIP_Toast', 3)],
  ['web', undefined, reach2limit, undefined, i18nText('Commercial_Limitperapp_Count_Toast', 2)],
])('in the %s, %s learns of a locked benefit at "%s"', async (place, level, location, infoType, words) => {
  enter(place, level)
  openSubscriptionHalfPopup(PaywallReason.VipApp, location)
  const { opened, toast } = await readAnswer()
  const paywall = opened.find(([id]) => id === PopupId[SubscriptionHalfScreenPopupSVIP])
  expect(paywall?.[1]).toEqual(infoType && { type: PaywallReason.VipApp, infoType })
  expect(toast).toBe(words)
})

it('opens one paywall for two requests, and none over another one or over a running payment', async () => {
  enter('app')
  // Both requests fall within the same 100 ms, so the second is dropped by isOpening. The one
  // after the wait is turned down for another reason: a paywall is already on the stack.
  openPurchasePopup(upgrade)
  openSubscriptionHalfPopup(PaywallReason.NoWatermark, PaymentLocation.removeWatermark)
  expect((await readAnswer()).opened).toHaveLength(1)
  openSubscriptionHalfPopup(PaywallReason.NoWatermark, PaymentLocation.removeWatermark)
  expect((await readAnswer()).opened).toHaveLength(1)

  clearStack()
  contentEvents.emit('paymentStarted')
  openPurchasePopup(upgrade)
  expect((await readAnswer()).opened).toEqual([])
  contentEvents.emit('paymentEnded')
  openPurchasePopup(upgrade)
  expect((await readAnswer()).opened).toHaveLength(1)
})

/**
 * A function declaration, because the table above calls it while the module loads. Only the first
 * {number} of a text is filled in.
 */
function i18nText(key: keyof typeof english, number: number): string {
  return english[key].replace('{number}', String(number))
}
