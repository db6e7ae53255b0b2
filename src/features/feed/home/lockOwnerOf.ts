import type { UserState } from '#/account/useUserStore'

/** Whose runs decide which apps are locked. Guests are new: nothing is. */
export const lockOwnerOf = ({ userState }: { userState: UserState }): string =>
  userState.tourist ? '' : (userState.userId ?? '')
