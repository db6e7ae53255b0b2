/*
 * Tells whether an address, by default the current one, leads to the developers page.
 */
import { PopupId } from '#/foundation/popupIds'
import { readAddress } from '#/navigation/readAddress'

export const isOnDevelopersPage = (address = window.location.href): boolean =>
  readAddress(address)?.id === PopupId.DevelopersPage
