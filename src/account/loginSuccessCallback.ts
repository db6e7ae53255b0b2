import type { UserInfo } from '#/foundation/api/records/people'

type LoginCallback = (user: Partial<UserInfo>) => void

/** One action to be run after the next change of the signed-in user. */
export const loginSuccessCallback = {
  callback: undefined as LoginCallback | undefined,

  /** Without a function the earlier one stays. */
  setCallback(callback?: LoginCallback) {
    if (callback) this.callback = callback
  },

  run(user: Partial<UserInfo>) {
    const { callback } = this
    this.callback = undefined
    callback?.(user)
  },
}
