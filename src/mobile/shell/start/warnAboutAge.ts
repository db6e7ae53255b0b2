import { feConfig } from '#/foundation/config/feConfig'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { loadPage } from '#/mobile/navigation/history/loadPage'
import { usePopupStackStore } from '#/mobile/navigation/usePopupStackStore'

const DAY_MS = 86_400_000
const CONFIRMED_DAYS = 30

/** Where the configuration asks for it, visitors say every 30 days that they are grown up. */
export function warnAboutAge(): void {
  if (!feConfig.showR18Warning) return
  const confirmedAt = Number(localStorage.getItem(STORAGE_KEYS.R18_CONFIRM_IN_TIME)) || 0
  if (Math.floor((Date.now() - confirmedAt) / DAY_MS) < CONFIRMED_DAYS) return
  const { stack, openStack } = usePopupStackStore.getState()
  if (stack.some(entry => entry.id === PopupId.R18ConfirmPopup)) return
  openStack(PopupId.R18ConfirmPopup, {
    onComfirm: () => localStorage.setItem(STORAGE_KEYS.R18_CONFIRM_IN_TIME, String(Date.now())),
    onReject: () => loadPage('/'),
  })
}
