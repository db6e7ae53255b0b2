// @vitest-environment happy-dom
import { beforeEach, expect, test } from 'vitest'
import { useCreditsStore } from '#/account/useCreditsStore'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { renderView } from '#/foundation/renderView.fixture'
import english from '../../../../../translations/en-US.json'
import { ProfileMembershipCard } from './ProfileMembershipCard'

/**
 * Taken while the file loads, before a test writes to the store, so that each case lays its plan
 * over the same untouched billing record.
 */
const NO_PLAN = useCreditsStore.getState().currentBilling

i18n.init('en-US', english)

// The store outlives a test, so its initial state is put back whole. The card renders nothing
// until the plan is known.
beforeEach(() => useCreditsStore.setState({ ...useCreditsStore.getInitialState(), isKnown: true }))

test.each([
  { plan: {}, text: 'Sharper pictures, no watermark', action: 'Subscribe' },
  {
    plan: { lastExpiredSubscription: { channel: 'google', billInterval: 'Mo' } },
    text: 'Your plan has ended',
    action: 'Renew',
  },
  { plan: { level: 'Plus', billInterval: 'Mo' }, text: 'Your Plus plan is active', action: 'Upgrade' },
  // With packs for sale a Plus plan is the best there is.
  { plan: { level: 'Plus', billInterval: 'Mo' }, sellsPacks: true, text: 'Your Plus plan is active' },
  { plan: { level: 'Plus', billInterval: 'Yr' }, text: 'Your Plus plan is active' },
  { plan: { level: 'Lite', billInterval: 'Mo' }, text: undefined },
] as const)('a plan $plan is told as $text, with $action', async ({ plan, text, ...rest }) => {
  // Written for each row, so the row that sells packs does not leave the flag on for the next one.
  platform.bridgeCapabilities.isCreditPackAvailable = 'sellsPacks' in rest
  const level = 'level' in plan ? plan.level : undefined
  const currentBilling = { ...NO_PLAN, ...plan, exist: level !== undefined } as typeof NO_PLAN
  useCreditsStore.setState({ currentBilling, level, isVIP: level !== undefined })
  const { host } = await renderView(<ProfileMembershipCard />)
  expect(host.querySelector('p')?.textContent).toBe(text)
  // A row without `action` expects no button: both sides are then undefined. In the Lite row the
  // text is undefined too, as no card appears at all.
  expect(host.querySelector('button')?.textContent).toBe('action' in rest ? rest.action : undefined)
})
