import { env } from '#/foundation/config/env'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.TestTool]: object
  }
}

export const testingScreens: ScreenRows = { [PopupId.TestTool]: { opensOverOffers: true } }

/** For developers and testers. Nobody else has such a screen, or fetches its code. */
export const testingPhoneViews: PhoneViews = env.devToolsEnabled
  ? {
      [PopupId.TestTool]: {
        load: () => import('./TestTool').then(m => m.TestTool),
        container: 'bottomSheet',
        options: { swipeable: false },
      },
    }
  : {}
