import { useCreditsStore } from '#/account/useCreditsStore'
import { fetchUpgradeToAnnualSetting } from '#/domain/plans/offers/fetchUpgradeToAnnualSetting'
import { offerAfterRuns } from '#/domain/plans/offers/offerAfterRuns'
import { checkRenewalOfferEligibility } from '#/domain/plans/offers/renewalOffer'
import { listenToPayments } from '../listenToPayments'
import { forEachUser, runSteps, type Undo, watchValues } from '../runSteps'
import { armOffers } from './armOffers'
import { choosePlanKeys } from './choosePlanKeys'
import { COMMERCIAL_EXPERIMENTS } from './commercialExperiments'

function followRenewal(): Undo {
  const readBilling = (): [unknown] => [useCreditsStore.getState().currentBilling]
  return watchValues([useCreditsStore], readBilling, () => void checkRenewalOfferEligibility())
}

/** What the user may be sold, and what happens when they have bought it. */
export const startOffers = (): Undo =>
  runSteps([
    armOffers,
    ...COMMERCIAL_EXPERIMENTS,
    choosePlanKeys,
    followRenewal,
    // What was known of the last user's offers is forgotten with them.
    () => forEachUser(() => void fetchUpgradeToAnnualSetting().catch(() => {})),
    () => forEachUser(listenToPayments),
    offerAfterRuns,
  ])
