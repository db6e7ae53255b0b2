import { PopupId } from '#/foundation/popupIds'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.BlogCategoryPopup]: object
  }
}
