// @vitest-environment happy-dom
import { act } from 'react'
import { beforeEach, expect, it, vi } from 'vitest'
import { useCreditsStore } from '#/account/useCreditsStore'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { popupStackRef } from '#/foundation/popupStackRef'
import { renderView } from '#/foundation/renderView.fixture'
import { paywall } from '#/ui-kit/paywall'
import english from '../../../translations/en-US.json'
import { ErrorView, type ErrorViewProps } from './ErrorView'
import { ErrorViewType } from './ErrorViewType'

/**
 * Read before a test touches the store, so `beforeEach` can put this very plan back.
 */
const NO_PLAN = useCreditsStore.getState().currentBilling
const PLUS_YEARLY = { ...NO_PLAN, exist: true, level: 'Plus', billInterval: 'Yr' } as const
const STANDARD_MONTHLY = { ...NO_PLAN, exist: true, level: 'Standard', billInterval: 'Mo' } as typeof NO_PLAN

// The real English texts are loaded, so a test can compare what is on the page with the
// translation file.
i18n.init('en-US', english)

/**
 * The button is looked up once, right after the first drawing; it is null when the view offers
 * none.
 */
async function show(props: ErrorViewProps) {
  const { host, leave } = await renderView(<ErrorView {...props} />)
  return { host, leave, button: host.querySelector('button') }
}

// Store and platform are shared by all tests here, so a plan or capability set by one would
// otherwise carry over into the next.
beforeEach(() => {
  useCreditsStore.setState({ currentBilling: NO_PLAN })
  platform.bridgeCapabilities.isCreditPackAvailable = false
})

// Without credit packs, everyone below yearly Plus gets the offer. With packs on sale, having a
// plan at all takes it away, as the same monthly Standard plan shows in the second and fourth
// rows.
it.each([
  { plan: NO_PLAN, sellsPacks: false, offers: true },
  { plan: STANDARD_MONTHLY, sellsPacks: false, offers: true },
  { plan: PLUS_YEARLY, sellsPacks: false, offers: false },
  { plan: STANDARD_MONTHLY, sellsPacks: true, offers: false },
])(
  'offers an upgrade only to those who can have one: $plan.level, packs $sellsPacks',
  async ({ plan, sellsPacks, offers }) => {
    useCreditsStore.setState({ currentBilling: plan })
    platform.bridgeCapabilities.isCreditPackAvailable = sellsPacks
    const failedTask = await show({ type: ErrorViewType.Task_VideoGen_Error })
    expect(Boolean(failedTask.button)).toBe(offers)
    // The counterpart: a button that doesn't lead to an upgrade has to stay, whatever the plan.
    const emptyTopic = await show({ type: ErrorViewType.TOPIC_EMPTY })
    expect(emptyTopic.button).toBeTruthy()
  },
)

it('has words for codes that nobody knows', async () => {
  // Code 0 brings no message of its own, so the general text has to appear, and no button with it.
  const { host, button } = await show({ type: ErrorViewType.FromCode, code: 0 })
  // The first sentence is the headline, without a full stop.
  expect(host.textContent).toBe(english.Build_Something_Wrong_Toast.replace('.', ''))
  expect(button).toBeNull()
})

it('closes the failed task after a purchase, and forgets it once the view has gone', async () => {
  const close = vi.fn()
  popupStackRef.close = close
  // Puts a mock behind the paywall, so that a press opens nothing and the call can be checked.
  paywall.fill({ open: vi.fn() })

  const first = await show({ type: ErrorViewType.Task_VideoGen_Error })
  act(() => first.button?.click())
  // The view leaves after the press but before the purchase; its cleanup has to drop the wait, or
  // the purchase would close a task the user has since left.
  await first.leave()
  contentEvents.emit('purchased')
  expect(close).not.toHaveBeenCalled()

  const second = await show({ type: ErrorViewType.Task_VideoGen_Error })
  act(() => second.button?.click())
  // Two purchases after one press: the wait is good for one, so `close` must have exactly one call
  // in its list.
  contentEvents.emit('purchased')
  contentEvents.emit('purchased')
  expect(close.mock.calls).toEqual([[PopupId.TaskView]])
  expect(paywall.open).toHaveBeenCalledWith('gen_failure_guide')
})
