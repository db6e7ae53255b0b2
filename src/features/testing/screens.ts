import { env } from '#/foundation/config/env'
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.TestTool]: object
  }
}

/** For developers and testers. Nobody else has such a screen, or fetches its code. */
export const testingScreens: PhoneViews = env.devToolsEnabled
  ? {
      [PopupId.TestTool]: {
        load: () => import('./TestTool').then(m => m.TestTool),
        container: 'bottomSheet',
        options: { swipeable: false },
        opensOverOffers: true,
      },
    }
  : {}
