/*
 * Leads a tap to one of three places: the login popup, the purchase popup or the filled-in app.
 * Login comes first, so credits are only looked at for a user who is logged in. Neither popup is
 * given the image.
 */
import { hasCredits } from '#/account/hasCredits'
import { useUserStore } from '#/account/useUserStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { recreate } from '#/domain/runs/actions/recreate'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import type { PostImage } from './model/postResources'

/** Opens what somebody's picture was made with, filled with everything that went into it. */
export function createFromImage(image: PostImage): void {
  if (!useUserStore.getState().getIsLogin()) openStack(PopupId.LoginPopup)
  else if (!hasCredits('generate')) openPurchasePopup(PaymentLocation.generate)
  else recreate(image, { hasInitParam: true })
}
