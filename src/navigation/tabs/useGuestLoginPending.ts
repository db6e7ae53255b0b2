import { isGuestComing } from '#/account/isGuestComing'
import { useUserStore } from '#/account/useUserStore'

/** Feeds wait for the guest: they are made for a user. */
export function useGuestLoginPending(): boolean {
  return useUserStore(isGuestComing)
}
