import type { PopupId } from '#/foundation/popupIds'
import { usePopupStackStore } from './usePopupStackStore'

/** Whether a popup stands on the screen, under others or not. One on its way out doesn't count. */
export const isPopupOpen = (id: PopupId): boolean =>
  usePopupStackStore.getState().stack.some(entry => entry.id === id && entry.visible)
