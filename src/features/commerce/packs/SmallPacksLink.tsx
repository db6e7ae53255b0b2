import { useCreditsStore } from '#/account/useCreditsStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'

/** Places that ask for credits, not for what only a plan brings. */
const CREDIT_PLACES: string[] = [
  PaymentLocation.generate,
  PaymentLocation.generateRemix,
  PaymentLocation.NoCreditBubbleTip,
  PaymentLocation.CreditsDetailPage,
]

/** Leads from the plans to the small packs: who lacks a few credits needs no plan. */
export function SmallPacksLink({ infoType }: { infoType: string }) {
  const isMember = useCreditsStore(state => state.isVIP)
  const isForSale = platform.bridgeCapabilities.isCreditPackAvailable
  if (isMember || !isForSale || !CREDIT_PLACES.includes(infoType)) return null
  return (
    <Button
      type="plain"
      block
      onClick={() =>
        openStack(PopupId.AppLittleCreditPackPopup, { infoType: PaymentLocation.Credits_Pack_Retain })
      }
    >
      {i18n.get('CreditPack_Little_Title')}
    </Button>
  )
}
