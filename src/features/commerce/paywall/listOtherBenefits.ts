/*
 * Lists the benefit titles to show beside the one that a paywall is about.
 */
import { PaywallReason } from '#/analytics/purchases/commercialTracking'
import {
  MAIN_PAYWALL_REASONS,
  PAYWALL_BENEFITS,
  STUDIO_PAYWALL_REASONS,
} from '#/domain/plans/paywallBenefits'

/** The other benefits of a plan, each named once. */
export function listOtherBenefits(type: PaywallReason): string[] {
  const isStudioTool = STUDIO_PAYWALL_REASONS.includes(type)
  const titles = MAIN_PAYWALL_REASONS.filter(
    reason => !(isStudioTool && reason === PaywallReason.FaceSwapUpload),
  ).map(reason => PAYWALL_BENEFITS[reason].title)
  // Compares titles, not reasons, so another reason that shares the title of `type` is left out
  // too. The Set keeps the first of equal titles and their order.
  return [...new Set(titles)].filter(title => title !== PAYWALL_BENEFITS[type].title)
}
