import { PopupId } from '#/foundation/popupIds'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { DAY_MS } from '#/foundation/util/spans'
import { loadPage } from '#/navigation/history/historySync'
import { openStack, usePopupStackStore } from '#/navigation/popupStack'

const CONFIRMED_DAYS = 30
/** Labels that the server gives to content for adults. */
const ADULT_TAGS = ['大尺度性感', '中尺度性感', '漏点']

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

/** Asks visitors of an app for adults whether they are one. */
export function confirmAge(tags: string[] = []): void {
  if (tags.some(tag => ADULT_TAGS.includes(tag))) askIfGrownUp()
}
