/*
 * Gives the blog page its address and adds both blog screens to the shared type of screen
 * parameters.
 */
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.BlogPage]: object
    [PopupId.BlogCategoryPopup]: object
  }
}

export const blogScreens: ScreenRows = {
  [PopupId.BlogPage]: { path: '/blog', isInOneLanguage: true },
}
