import { createInjectable } from '#/foundation/util/createInjectable'
import type { LoginReason } from './LoginReason'

/** What the account needs of higher layers. Each of them injects its own part when its code loads. */
export const accountHooks = createInjectable({
  /** Opens the way to sign in. */
  askToSignIn: (_reason: LoginReason): void => {},
  /** Tasks of this user that run or wait; they count against the limit of tasks at once. */
  countOpenTasks: (): number => 0,
  /** Loads the first page of the user's recent pictures. */
  updateImageHistory: (): void => {},
  resetImageHistory: (): void => {},
  /** Marks the profile's remix entry as new. */
  addRemixRedDot: (): void => {},
  /** Sets the acquisition channel that testers chose by `userType` in the address. */
  applyTestUserType: (): void => {},
  /** Merges saved changes into the profile that is being shown. */
  updateShownProfile: (_changes: object): void => {},
  /** Invites visitors of a phone's browser to install the app instead of signing in. Without it they can sign in. */
  openLoginInterceptPanel: undefined as (() => void) | undefined,
})
