import { createHandle } from '#/foundation/util/createHandle'
import type { LoginReason } from './LoginReason'

/** What the account asks of higher layers. */
export const accountHooks = createHandle<{
  /** Opens the way to sign in. */
  askToSignIn: (reason: LoginReason) => void
  /** Invites visitors of a phone's browser to install the app instead of signing in. Without it they can sign in. */
  openLoginInterceptPanel: (() => void) | undefined
}>('accountHooks')
