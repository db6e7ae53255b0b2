/*
 * Chooses by the country id in the user store: Indonesia has its own picture, and any other or
 * unknown country gets India's.
 */
import { COUNTRY_IDS } from '#/account/model/countryIds'
import { useUserStore } from '#/account/useUserStore'
import coverIndia from './coverIndia.webp'
import coverIndonesia from './coverIndonesia.webp'

/** The contest's picture for the user's country. */
export function useContestCover(): string {
  const countryId = useUserStore(({ userState }) => userState.curReqInfo?.countryId)
  return countryId === COUNTRY_IDS.indonesia ? coverIndonesia : coverIndia
}
