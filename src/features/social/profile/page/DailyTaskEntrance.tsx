import { requireLogin } from '#/account/requireLogin'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'

/** The way to the credits page where no credits are shown. */
export const DailyTaskEntrance = () => (
  <HeaderButton
    icon="base-gift"
    aria-label={i18n.get('CreditPlan_Dailycheckin_Text')}
    onClick={() => requireLogin('checkin_now', () => openStack(PopupId.DailyTask))}
  />
)
