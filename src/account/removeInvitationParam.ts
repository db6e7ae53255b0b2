/*
 * Takes a used invitation out of the address and then out of storage; completeSignIn does this
 * first, before it loads the user.
 */
import { replaceUrl } from '#/foundation/i18n/localeNavigation'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { getUrlParam } from '#/foundation/util/urlQuery'

/** Once an invitation has counted, neither the address nor the storage keeps it. */
export function removeInvitationParam(): void {
  if (getUrlParam('invitation')) {
    const { pathname, search } = window.location
    const rest = search
      .slice(1)
      .split('&')
      .filter(pair => !pair.includes('invitation'))
    // With no pair left, the question mark goes too: `/app?invitation=abc` becomes `/app`.
    replaceUrl(null, '', rest.length > 0 ? `${pathname}?${rest.join('&')}` : pathname)
  }
  encryptedLocalStorage.removeItem(STORAGE_KEYS.INVITE_CODE_MAP)
}
