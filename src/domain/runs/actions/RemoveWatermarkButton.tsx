/*
 * Sells a plan without the watermark, and renders nothing for those who need none. The label is
 * always there for screen readers; the visible words and the member sign go when `isShort` is set.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { leadToApiPrices } from '#/domain/plans/leadToApiPrices'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { classNames } from '#/ui-kit/classNames'
import { Button, type ButtonSize, type ButtonType } from '#/ui-kit/controls/Button'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'

interface RemoveWatermarkButtonProps {
  type?: ButtonType
  size?: ButtonSize
  /** Its sign is enough. */
  isShort?: boolean
  disabled?: boolean
}

/** Leads to the plans that take our mark off pictures. Whoever has one doesn't need it. */
export function RemoveWatermarkButton({
  type = 'function',
  size = 'small',
  isShort,
  disabled,
}: RemoveWatermarkButtonProps) {
  // Either flag is enough, so a VIP without the `noWatermark` benefit sees no button either. Both
  // are joined inside the selector, so other changes in the store cause no render here.
  const needsNone = useCreditsStore(state => state.isVIP || state.userBenefits.noWatermark)
  if (needsNone) return null
  const text = i18n.get('ResultPage_Watermark_Button')
  return (
    <Button
      type={type}
      size={size}
      icon="base-waterMark"
      disabled={disabled}
      iconOnly={isShort}
      aria-label={text}
      className={classNames(TrackClickClass.LOGIN_OPTIMIZE, TrackClickClass.SUBSCRIBE_OPTIMIZE)}
      onClick={event => {
        event.stopPropagation()
        // The call comes first because its answer decides: if it is truthy, the purchase popup
        // stays closed.
        if (!leadToApiPrices()) openPurchasePopup(PaymentLocation.removeWatermark)
      }}
    >
      {!isShort && (
        <>
          {text} <SvgIcon icon="base-member" size={14} />
        </>
      )}
    </Button>
  )
}
