import { PopupId } from '#/foundation/popupIds'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { loadPage } from '#/navigation/history/historySync'
import { openStack, usePopupStackStore } from '#/navigation/popupStack'

const DAY_MS = 86_400_000
const CONFIRMED_DAYS = 30

/** Visitors say every 30 days that they are grown up; those who aren't leave for the first page. */
export function askIfGrownUp(): void {
  const confirmedAt = Number(localStorage.getItem(STORAGE_KEYS.R18_CONFIRM_IN_TIME)) || 0
  if (Math.floor((Date.now() - confirmedAt) / DAY_MS) < CONFIRMED_DAYS) return
  const { stack } = usePopupStackStore.getState()
  if (stack.some(({ id }) => id === PopupId.R18ConfirmPopup)) return
  openStack(PopupId.R18ConfirmPopup, {
    onConfirm: () => keepText(localStorage, STORAGE_KEYS.R18_CONFIRM_IN_TIME, String(Date.now())),
    onReject: () => loadPage('/'),
  })
}
