import { hostBridge } from '#/foundation/platform/hostBridge'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { COUNTRY_IDS } from './model/countryIds'
import type { UserState } from './useUserStore'

/** As the Android app says, such as "IN". It stays with the installation. */
function countryOfHost(): string {
  const stored = localStorage.getItem(STORAGE_KEYS.USER_COUNTRY)
  if (stored) return stored
  const country = hostBridge.getUserCountry?.() ?? ''
  if (country) localStorage.setItem(STORAGE_KEYS.USER_COUNTRY, country)
  return country
}

export const isFromIndia = ({ annex }: UserState): boolean =>
  countryOfHost() === 'IN' || annex?.countryId === COUNTRY_IDS.india
