import { PopupId } from '#/foundation/popupIds'
import type { BalanceWarningProps } from './board/BalanceWarning'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.BalanceWarningPopup]: BalanceWarningProps
  }
}
