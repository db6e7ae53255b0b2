import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.BlogCategoryPopup]: object
  }
}

export const blogScreens: ScreenRows = {
  [PopupId.BlogCategoryPopup]: {
    load: () => import('./BlogCategoryPopup').then(m => m.BlogCategoryPopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
}
