import { loadSession, saveSession } from '#/foundation/storage/plainStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from './Toast'

type Notice = [text: string, kind: 'success' | 'info']

/** For a page that is about to go: the next one says it. */
export function sayAfterLoad(...[text, kind = 'success']: [text: string, kind?: Notice[1]]): void {
  saveSession(SESSION_KEYS.NOTICE_AFTER_LOAD, [text, kind])
}

export function sayWhatWasLeft(): void {
  const [text, kind = 'success'] = loadSession<Notice | []>(SESSION_KEYS.NOTICE_AFTER_LOAD) ?? []
  sessionStorage.removeItem(SESSION_KEYS.NOTICE_AFTER_LOAD)
  if (text) Toast[kind](text)
}
