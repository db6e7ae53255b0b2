import { useCreditsStore } from '#/account/useCreditsStore'
import { PopupId } from '#/foundation/popupIds'
import { isScreenBuilt } from '#/navigation/screens'

/** Whether somebody who waits would get more with a plan than they have. */
export function useIsPlanOffered(): boolean {
  const hasPlan = useCreditsStore(state => state.userBenefits.noWatermark)
  return !hasPlan && isScreenBuilt(PopupId.AppPurchasePageSVIP)
}
