import { PopupId } from '#/foundation/popupIds'
import { isPopupOpen, openStack } from '#/navigation/popupStack'

/** Tells somebody whom the server has shut out, once. */
export function showSuspension(): void {
  if (!isPopupOpen(PopupId.AccountSuspensionPopup)) openStack(PopupId.AccountSuspensionPopup)
}
