import { popupStackRef } from '#/foundation/popupStackRef'
import { createInjectable } from '#/foundation/util/createInjectable'

/** The open popups as the trackers see them, bottom first. */
export const popupStackReader = createInjectable({
  getPopupStack: () => popupStackRef.store.getState().stack,
})
