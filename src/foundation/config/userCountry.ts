/*
 * Finds the user's country in storage or, failing that, through the host app, and keeps the first
 * answer for later reads.
 */
import { hostBridge } from '#/foundation/platform/hostBridge'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

export enum CountryCode {
  CN = 'CN',
  US = 'US',
  IN = 'IN',
  JP = 'JP',
  GB = 'GB',
  DE = 'DE',
  FR = 'FR',
  IT = 'IT',
  ES = 'ES',
  ID = 'ID',
  BR = 'BR',
  MX = 'MX',
  RU = 'RU',
  SA = 'SA',
  TH = 'TH',
  VN = 'VN',
  MY = 'MY',
  AR = 'AR',
  PH = 'PH',
  NONE = '',
}

/** The country that prices and retention offers go by. */
export const UserCountry = {
  get currentCountryCode(): CountryCode {
    const stored = localStorage.getItem(STORAGE_KEYS.USER_COUNTRY)
    if (stored) return stored as CountryCode
    const country = hostBridge.getUserCountry?.()
    // Nothing is stored in this case, so the next read asks the host again.
    if (!country) return CountryCode.NONE
    // From now on the stored code wins, even if the host would name another country.
    localStorage.setItem(STORAGE_KEYS.USER_COUNTRY, country)
    return country as CountryCode
  },
  get isIndiaCountry(): boolean {
    return this.currentCountryCode === CountryCode.IN
  },
}
