import type { LoggerEvents } from '#/analytics/events/LoggerEvents'
import { loggingEvent } from '#/analytics/loggingEvent'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'

/** Reports a new account and, when an invitation brought it, the invitation's success first. */
export function trackUserRegister(registration: LoggerEvents['register']): void {
  if (encryptedSessionStorage.getItem(SESSION_KEYS.INVITE)) void loggingEvent('referral_link_success')
  void loggingEvent('register', registration)
}
