/*
 * Shows a header button that leads to the purchase popup, with a login asked for first, and shows
 * nothing to Premium users. The popup opens from the callback given to requireLogin, not from the
 * press itself.
 */
import { requireLogin } from '#/account/requireLogin'
import { useCreditsStore } from '#/account/useCreditsStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { i18n } from '#/foundation/i18n/i18n'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { openPurchasePopup } from './purchasePopupDispatcher'

/**
 * Created once and shared by all renders, as it depends on no props.
 */
const ICON = <SvgIcon icon="base-member-fill" size={24} color="var(--theme-color-primary)" />

/** Takes the place of the credits while a free trial needs none. There is nothing above Premium. */
export function MemberEntrance() {
  const isPremium = useCreditsStore(state => state.isPremiumVIP)
  if (isPremium) return null
  return (
    <HeaderButton
      icon={ICON}
      aria-label={i18n.get('Checkin_V3_Subscribe_Premium')}
      onClick={() => requireLogin('none', () => openPurchasePopup(PaymentLocation.upgradeHome))}
    />
  )
}
