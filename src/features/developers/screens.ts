import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { BalanceWarningProps } from './board/BalanceWarning'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.BalanceWarningPopup]: BalanceWarningProps
  }
}

export const developerScreens: ScreenRows = {
  [PopupId.BalanceWarningPopup]: {
    load: () => import('./board/BalanceWarning').then(m => m.BalanceWarning),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
}
