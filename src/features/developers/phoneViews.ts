import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/navigation/screenRow'

export const developerPhoneViews: PhoneViews = {
  [PopupId.BalanceWarningPopup]: {
    load: () => import('./board/BalanceWarning').then(m => m.BalanceWarning),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
}
