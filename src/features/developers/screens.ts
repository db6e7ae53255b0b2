import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { BalanceWarningProps } from './board/BalanceWarning'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    /** `target`: "api_price" leads to the prices. */
    [PopupId.DevelopersPage]: { target?: string }
    [PopupId.BalanceWarningPopup]: BalanceWarningProps
    [PopupId.ApiKeys]: object
    /** How one app is run by a program. `param` and `form` are JSON, as the app has them. */
    [PopupId.ApiAccess]: { appId: Id; param?: string; form: string; apiCost?: number }
  }
}

export const developerScreens: ScreenRows = {
  [PopupId.DevelopersPage]: { path: '/ai-image-generator-api', query: ['target'] },
  [PopupId.ApiKeys]: { isWideOnly: true },
  [PopupId.ApiAccess]: { isWideOnly: true },
}
