import { keepText } from '#/foundation/storage/plainStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from './Toast'

/** For a page that is about to go: the next one says it. */
export function sayAfterLoad(text: string): void {
  keepText(sessionStorage, SESSION_KEYS.NOTICE_AFTER_LOAD, text)
}

export function sayWhatWasLeft(): void {
  const text = sessionStorage.getItem(SESSION_KEYS.NOTICE_AFTER_LOAD)
  sessionStorage.removeItem(SESSION_KEYS.NOTICE_AFTER_LOAD)
  if (text) Toast.success(text)
}
