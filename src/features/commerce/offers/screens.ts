/*
 * Registers the offers with the navigation: the types of what each is opened with, and a row that
 * lets each open over other offers.
 */
import type { PlanOffer } from '#/domain/plans/offers/findAnnualOffer'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { AnnualOfferProps } from './AnnualOffer'

/**
 * Interfaces of the same name merge, so this adds entries to ScreenParams without touching its own
 * file. `object` stands for popups whose components take no props.
 */
declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.OldUserPayGuide]: PlanOffer
    [PopupId.UpgradeToAnnualPopup]: AnnualOfferProps
    [PopupId.LeaveRetentionPopup]: object
    /** `type`: the paywall that was closed, as events name it. */
    [PopupId.PaidRetentionPopup]: { type?: string }
    [PopupId.RenewSubscribePopup]: object
  }
}

export const offerScreens: ScreenRows = {
  [PopupId.OldUserPayGuide]: { opensOverOffers: true },
  [PopupId.UpgradeToAnnualPopup]: { opensOverOffers: true },
  [PopupId.LeaveRetentionPopup]: { opensOverOffers: true },
  [PopupId.PaidRetentionPopup]: { opensOverOffers: true },
  [PopupId.RenewSubscribePopup]: { opensOverOffers: true },
}
